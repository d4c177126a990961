/*
 * Describes three level-based games on the platform api, whose dappids are the same as their
 * codes.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Form::level does not promise a separate selection scene. DiamondClassic has two, WorldSelect and
// MapSelect, between Home and Main, while SlidingPuzzle and MemoryPuzzle list just one Main scene.
// Code that opens a level picker by name must allow for both shapes.
inline constexpr GameSpec picturePuzzleGames[] = {
    {
        .code = "DiamondClassic",
        .title = "宝石消消乐",
        .friendIcon = "unicorn",
        .palette = Palette::grape,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DiamondClassic",
        .scenes = {"DiamondClassicHome", "DiamondClassicWorldSelect", "DiamondClassicMapSelect", "DiamondClassicMain"},
        .farm = {.order = 75, .target = 1},
    },
    {
        .code = "SlidingPuzzle",
        .title = "拼图游戏",
        .friendIcon = "duck",
        .palette = Palette::lemon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "SlidingPuzzle",
        .scenes = {"SlidingPuzzleMain"},
        .farm = {.order = 28, .target = 1},
    },
    {
        .code = "MemoryPuzzle",
        .title = "翻翻看",
        .friendIcon = "see-no-evil-monkey",
        .palette = Palette::coconut,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "MemoryPuzzle",
        .scenes = {"MemoryPuzzleMain"},
        .farm = {.order = 12, .target = 1},
    },
};

}  // namespace Tovani::Game::Rows
