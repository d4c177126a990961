/*
 * Supplies seven constant game rows with basic members and farm numbers. Form, api and server name
 * are left to the GameSpec defaults throughout. Five rows have one scene; Skate and ZarorIzeze add
 * a second one with a generic name.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The second scenes, Character in Skate and Game in ZarorIzeze, carry no game prefix, so they only
// make sense together with the row that lists them. Across all these tables no two rows share a
// farm.order, and the numbers are not grouped by table: this one runs from 25 to 89 with gaps.
// Before adding a row, search every table for its number, since the compiler accepts a duplicate.
inline constexpr GameSpec racingGames[] = {
    {
        .code = "Skate",
        .title = "滑雪大赛",
        .friendIcon = "penguin",
        .palette = Palette::blueberry,
        .dappid = "ZozodIveda",
        .scenes = {"ZozodIvedaMain", "Character"},
        .farm = {.order = 25, .target = 10},
    },
    {
        .code = "ZedezaDureve",
        .title = "无尽的赛车",
        .friendIcon = "taxi",
        .palette = Palette::coconut,
        .dappid = "ZedezaDureve",
        .scenes = {"ZedezaDureveMain"},
        .farm = {.order = 63, .target = 20},
    },
    {
        .code = "ECC",
        .title = "车神传奇",
        .friendIcon = "tractor",
        .palette = Palette::lemon,
        .dappid = "darirerAvaZidiz",
        .scenes = {"DarirerAvaZidizMain"},
        .farm = {.order = 70, .target = 20},
    },
    {
        .code = "MB",
        .title = "山地摩托车",
        .friendIcon = "ram",
        .palette = Palette::coconut,
        .dappid = "ruzazovuRure",
        .scenes = {"RuzazovuRureMain"},
        .farm = {.order = 86, .target = 15},
    },
    {
        .code = "PB",
        .title = "飞机和方块",
        .friendIcon = "small-airplane",
        .palette = Palette::blueberry,
        .dappid = "rovozOderi",
        .scenes = {"RovozOderiMain"},
        .farm = {.order = 78, .target = 15},
    },
    {
        .code = "ZarorIzeze",
        .title = "太空轨道",
        .friendIcon = "flying-saucer",
        .palette = Palette::cherry,
        .dappid = "zarorIzeze",
        .scenes = {"ZarorIzezeMain", "Game"},
        .farm = {.order = 74, .target = 2},
    },
    {
        .code = "BBR",
        .title = "火箭砰砰砰",
        .friendIcon = "rocket",
        .palette = Palette::cherry,
        .dappid = "VivaVedeDavire",
        .scenes = {"VivaVedeDavireMain"},
        .farm = {.order = 89, .target = 6},
    },
};

}  // namespace Tovani::Game::Rows
