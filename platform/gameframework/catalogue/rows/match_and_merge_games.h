/*
 * Lists five constant game rows, some of which override the server name or the game-over name as
 * well as the basic members.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// ZAZ is the one row that sets gameOverName, and its scenes share the Pop prefix with it rather
// than following the dappid Zaz. R2048 and V2048 have server names starting with g, unlike their
// dappids. Scene spellings are independent too: 2048BircksMain sits beside g2048Bricks, so
// changing one string to match the other would alter a lookup key.
inline constexpr GameSpec matchAndMergeGames[] = {
    {
        .code = "ZAZ",
        .title = "消灭宝石",
        .friendIcon = "blackbird",
        .palette = Palette::avocado,
        .dappid = "Zaz",
        .gameOverName = "PopGameOver",
        .scenes = {"PopHome", "PopMain"},
        .farm = {.order = 22, .target = 2},
    },
    {
        .code = "Merge",
        .title = "合并游戏",
        .friendIcon = "cupcake",
        .palette = Palette::lemon,
        .dappid = "virevIvov",
        .scenes = {"MainMenu", "GameScene"},
        .farm = {.order = 16, .target = 30},
    },
    {
        .code = "R2048",
        .title = "数字和方块",
        .friendIcon = "sloth",
        .palette = Palette::coconut,
        .dappid = "zoduro2048",
        .serverName = "g2048Bricks",
        .scenes = {"2048BircksHome", "2048BircksMain"},
        .farm = {.order = 35, .target = 30},
    },
    {
        .code = "D11",
        .title = "合到11",
        .friendIcon = "rabbit-face",
        .palette = Palette::strawberry,
        .dappid = "rud11",
        .scenes = {"Rud11Home", "Rud11Main"},
        .farm = {.order = 26, .target = 30},
    },
    {
        .code = "V2048",
        .title = "数字合并经典版",
        .friendIcon = "cat-face",
        .palette = Palette::grape,
        .dappid = "2048Classic",
        .serverName = "g2048Classic",
        .scenes = {"2048Home", "2048Main"},
        .farm = {.order = 2, .target = 30},
    },
};

}  // namespace Tovani::Game::Rows
