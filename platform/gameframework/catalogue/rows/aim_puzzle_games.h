/*
 * Lists five level-based games as constant rows, all with form set to level and api set to
 * platform. Their scene lists start with a home scene, go on to level selection and then to play.
 * Every farm target here is 1, while farm.order differs from row to row.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Copy form and api into a new row as well: a row without them still compiles and quietly gets the
// GameSpec defaults. The farm order is not the array position, since RF comes first with 61 and SC
// second with 47. MS has a fourth scene, Map, so code walking the scenes cannot assume three.
inline constexpr GameSpec aimPuzzleGames[] = {
    {
        .code = "RF",
        .title = "反弹球",
        .friendIcon = "dolphin",
        .palette = Palette::tangerine,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "Durizav",
        .scenes = {"DurizavHome", "DurizavSelectLevel", "DurizavMain"},
        .farm = {.order = 61, .target = 1},
    },
    {
        .code = "SC",
        .title = "指针英雄",
        .friendIcon = "bell",
        .palette = Palette::strawberry,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "VozaveZidovi",
        .scenes = {"VozaveZidoviHome", "VozaveZidoviSelectLevel", "VozaveZidoviMain"},
        .farm = {.order = 47, .target = 1},
    },
    {
        .code = "SM",
        .title = "超级迷宫",
        .friendIcon = "lizard",
        .palette = Palette::avocado,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZazavAvev",
        .scenes = {"ZazavAvevHome", "ZazavAvevSelectLevel", "ZazavAvevMain"},
        .farm = {.order = 79, .target = 1},
    },
    {
        .code = "MS",
        .title = "投射大师",
        .friendIcon = "kangaroo",
        .palette = Palette::coconut,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZadezuVoruvozi",
        .scenes = {"ZadezuVoruvoziHome", "ZadezuVoruvoziSelectLevel", "ZadezuVoruvoziMain", "ZadezuVoruvoziMap"},
        .farm = {.order = 68, .target = 1},
    },
    {
        .code = "WG",
        .title = "单词游戏",
        .friendIcon = "parrot",
        .palette = Palette::lemon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZuzaZevu",
        .scenes = {"ZuzaZevuHome", "ZuzaZevuSelectLevel", "ZuzaZevuMain"},
        .farm = {.order = 32, .target = 1},
    },
};

}  // namespace Tovani::Game::Rows
