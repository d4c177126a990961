#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

inline constexpr GameSpec ballGames[] = {
    {
        .code = "BB",
        .title = "投篮大赛",
        .friendIcon = "basketball",
        .palette = Palette::grape,
        .dappid = "basketBall",
        .scenes = {"BasketBallMain"},
        .farm = {.order = 15, .target = 3},
        .record = {
            .fields = {
                {.name = "stars", .initial = "100"},
                {.name = "best_score_sliding", .keep = Keep::larger},
                {.name = "best_score_time", .keep = Keep::larger}, {"earning", FieldType::real},
            },
        },
        .gameOver = {
            .fields = {{"best_score_sliding"}, {"best_score_time"}},
            .leftZero = {"pre_best_score"},
            .sendsDappid = false,
            .marksChallenge = false,
        },
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .map = false,
            .pause = PauseMode::timeGoesOn,
        },
    },
    {
        .code = "BJ",
        .title = "控球大师",
        .friendIcon = "seal",
        .palette = Palette::blueberry,
        .dappid = "ballJuggling",
        .scenes = {"BallJugglingMain"},
        .farm = {.order = 45, .target = 6},
        .gameOver = {.sendsDappid = false},
        .screens = {.replaysInPlace = true, .map = false},
    },
    {
        .code = "BP",
        .title = "保护禾苗",
        .friendIcon = "seedling",
        .palette = Palette::melon,
        .dappid = "bubbleProtector",
        .scenes = {"BubbleProtectorMain"},
        .farm = {.order = 39, .target = 15},
        .registration = {.signature = {{"ucode"}, {"dappId", "dappid"}}},
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .replaysInPlace = true,
            .map = false,
        },
    },
    {
        .code = "CL",
        .title = "穿越绳子",
        .help = {
            "点一下屏幕，救生圈就跳一下，得 1 分",
            "每 10 分，绳子就跑得更快",
            "救生圈碰到绳子就结束",
        },
        .friendIcon = "tropical-fish",
        .palette = Palette::melon,
        .dappid = "circleLine",
        .scenes = {"CircleLineMain"},
        .farm = {.order = 76, .target = 20},
        .registration = {.score = Keep::zero},
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .panelDelay = 1,
            .map = false,
            .pause = PauseMode::timeGoesOn,
        },
    },
    {
        .code = "CM",
        .title = "捕捉小怪",
        .friendIcon = "ghost",
        .palette = Palette::cherry,
        .dappid = "captureMonsters",
        .scenes = {"CaptureMonstersMain"},
        .farm = {.order = 60, .target = 5},
        .gameOver = {.marksChallenge = false},
        .screens = {.map = false},
    },
};

}  // namespace Tovani::Game::Rows
