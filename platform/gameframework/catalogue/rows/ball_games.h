/*
 * Holds five constant rows for single-scene games, with nothing set beyond the basic members and
 * the farm numbers.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Letter case matters in these strings. Each dappid starts with a small letter and its scene with
// a capital, as in basketBall and BasketBallMain, so an exact comparison of the two prefixes
// fails. Targets are set per game and range from 3 for BB to 15 for BP, so a target copied from a
// neighbouring row is unlikely to fit.
inline constexpr GameSpec ballGames[] = {
    {
        .code = "BB",
        .title = "投篮大赛",
        .friendIcon = "basketball",
        .palette = Palette::grape,
        .dappid = "basketBall",
        .scenes = {"BasketBallMain"},
        .farm = {.order = 15, .target = 3},
    },
    {
        .code = "BJ",
        .title = "控球大师",
        .friendIcon = "seal",
        .palette = Palette::blueberry,
        .dappid = "ballJuggling",
        .scenes = {"BallJugglingMain"},
        .farm = {.order = 45, .target = 6},
    },
    {
        .code = "BP",
        .title = "保护禾苗",
        .friendIcon = "seedling",
        .palette = Palette::melon,
        .dappid = "bubbleProtector",
        .scenes = {"BubbleProtectorMain"},
        .farm = {.order = 39, .target = 15},
    },
    {
        .code = "CL",
        .title = "穿越绳子",
        .friendIcon = "tropical-fish",
        .palette = Palette::melon,
        .dappid = "circleLine",
        .scenes = {"CircleLineMain"},
        .farm = {.order = 76, .target = 8},
    },
    {
        .code = "CM",
        .title = "捕捉小怪",
        .friendIcon = "ghost",
        .palette = Palette::cherry,
        .dappid = "captureMonsters",
        .scenes = {"CaptureMonstersMain"},
        .farm = {.order = 60, .target = 5},
    },
};

}  // namespace Tovani::Game::Rows
