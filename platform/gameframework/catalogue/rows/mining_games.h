/*
 * Defines a single game row that uses the platform api.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Miner has no farm block, so its farm members keep their defaults.
inline constexpr GameSpec miningGames[] = {
    {
        .code = "Miner",
        .title = "矿洞探险",
        .friendIcon = "dog-face",
        .palette = Palette::avocado,
        .api = Api::platform,
        .dappid = "miner",
        .scenes = {"MinerHome", "MinerMain"},
    },
};

}  // namespace Tovani::Game::Rows
