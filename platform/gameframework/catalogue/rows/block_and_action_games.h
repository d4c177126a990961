/*
 * Describes five games as constant rows that differ mainly in how many scenes they own, from one
 * for JH and Hexagon to six for TBP.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// TBP covers two groups of three scenes, one starting with VivaveVavidOdadid and one with
// Tetromino. The Tetromino row has scenes with that same prefix, so matching by prefix would mix
// up TetrominoLevelMain, which belongs to TBP, with TetrominoMain. Compare whole scene names
// instead.
inline constexpr GameSpec blockAndActionGames[] = {
    {
        .code = "TBP",
        .title = "新落下方块",
        .friendIcon = "sauropod",
        .palette = Palette::strawberry,
        .dappid = "vivaveVavidOdadid",
        .scenes = {"VivaveVavidOdadidHome", "VivaveVavidOdadidSelectLevel", "VivaveVavidOdadidMain", "TetrominoLevelHome", "TetrominoSelectLevel", "TetrominoLevelMain"},
        .farm = {.order = 10, .target = 10},
    },
    {
        .code = "Tetromino",
        .title = "拯救tovtov猫",
        .friendIcon = "black-cat",
        .palette = Palette::blueberry,
        .dappid = "Tetromino",
        .scenes = {"TetrominoHome", "TetrominoMain"},
        .farm = {.order = 6, .target = 10},
    },
    {
        .code = "JH",
        .title = "环塔落球",
        .friendIcon = "full-moon-face",
        .palette = Palette::cherry,
        .dappid = "DerivAdezo",
        .scenes = {"DerivAdezoMain"},
        .farm = {.order = 3, .target = 2},
    },
    {
        .code = "Snake",
        .title = "豆豆历险记",
        .friendIcon = "bug",
        .palette = Palette::apple,
        .dappid = "Snake",
        .scenes = {"SnakeHome", "SnakeMain"},
        .farm = {.order = 5, .target = 15},
    },
    {
        .code = "Hexagon",
        .title = "六边形方块",
        .friendIcon = "honeybee",
        .palette = Palette::lemon,
        .dappid = "VerOduzavu",
        .scenes = {"VerOduzavuMain"},
        .farm = {.order = 1, .target = 10},
    },
};

}  // namespace Tovani::Game::Rows
