/*
 * A compile-time table of five puzzle games, read as data by whatever includes it. The rows share
 * the level form and the platform API, and differ in names, look, scenes and place on the farm
 * tree. A field that a row leaves out, such as gameOverName or serverName, keeps the default that
 * GameSpec gives it.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Designators have to follow the order in which GameSpec declares its members, so a new field
// can't be put just anywhere in a row. farm.order counts from 1 and needn't follow the row order:
// FarmTreeUser::Challenge compares it with CurrentPlace() + 1, so the row with 24 is the tree's
// task while the tree's index is 24.
inline constexpr GameSpec slidePuzzleGames[] = {
    {
        .code = "URB",
        .title = "滚蛋蛋",
        .friendIcon = "chicken",
        .palette = Palette::apple,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZorezaZodi",
        .scenes = {"ZorezaZodiHome", "ZorezaZodiSelectWorld", "ZorezaZodiSelectLevel", "ZorezaZodiMain"},
        .farm = {.order = 24, .target = 1},
    },
    {
        .code = "UB",
        .title = "推箱子",
        .friendIcon = "cow-face",
        .palette = Palette::coconut,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DuzadazAze",
        .scenes = {"DuzadazAzeHome", "DuzadazAzeSelectLevel", "DuzadazAzeMain"},
        .farm = {.order = 40, .target = 1},
    },
    {
        .code = "LS",
        .title = "闭环",
        .friendIcon = "snake",
        .palette = Palette::apple,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "Veriz",
        .gameOverName = "RudirGameOver",
        .scenes = {"ZoverEvur", "VodorOdodidOzadi", "VerizMain"},
        .farm = {.order = 20, .target = 1},
    },
    {
        .code = "RTB",
        .title = "滚动方块",
        .friendIcon = "mouse-face",
        .palette = Palette::lemon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DudaDidUrivi",
        .serverName = "RuraZurar",
        .scenes = {"DudaDidUriviHome", "DudaDidUriviSelectLevel", "DudaDidUriviMain"},
        .farm = {.order = 52, .target = 1},
    },
    {
        .code = "HP",
        .title = "六边形迷宫",
        .friendIcon = "turtle",
        .palette = Palette::melon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DuriZezovu",
        .scenes = {"DuriZezovuHome", "DuriZezovuSelectLevel", "DuriZezovuMain"},
        .farm = {.order = 43, .target = 1},
    },
};

}  // namespace Tovani::Game::Rows
