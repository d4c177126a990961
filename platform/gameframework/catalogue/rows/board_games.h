/*
 * Defines three constant game rows, one of which has a negative farm target.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Keep the minus sign on MineSweeper's target: as signed numbers -500 is greater than -600, the
// reverse of 500 and 600. King sets api to platform but leaves form at its default, so the two
// members are independent.
inline constexpr GameSpec boardGames[] = {
    {
        .code = "BlockPuzzle",
        .title = "方块拼图",
        .friendIcon = "teddy-bear",
        .palette = Palette::cherry,
        .dappid = "blockPuzzle",
        .scenes = {"BlockPuzzleMain"},
        .farm = {.order = 18, .target = 30},
    },
    {
        .code = "King",
        .title = "悄悄夺王冠",
        .friendIcon = "crown",
        .palette = Palette::grape,
        .api = Api::platform,
        .dappid = "Usurper",
        .scenes = {"KingHome", "KingMain"},
        .farm = {.order = 90, .target = 1},
    },
    {
        .code = "MineSweeper",
        .title = "扫雷经典版",
        .friendIcon = "hedgehog",
        .palette = Palette::tangerine,
        .dappid = "mineSweeper",
        .scenes = {"MineSweeperMenu", "Menu", "MineSweeperMain"},
        .farm = {.order = 87, .target = -600},
    },
};

}  // namespace Tovani::Game::Rows
