/*
 * Defines seven game rows as compile-time data, each tying a code to a title, an icon, a palette,
 * a dappid, scene names and farm numbers. Nothing here runs; the rows only take effect through the
 * code that reads them. Because the array is inline constexpr, every source file that includes the
 * header shares one object.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Standard C++ requires designated initializers to follow the order in which GameSpec declares its
// members, so a new row must keep this sequence. Members left out, such as form and api, take
// GameSpec's defaults. ESD and FN both list the scenes Main and CharacterSelection, so a scene
// name alone does not identify a game.
inline constexpr GameSpec agilityGames[] = {
    {
        .code = "LC",
        .title = "发射器",
        .friendIcon = "dodo",
        .palette = Palette::apple,
        .dappid = "Launcher",
        .scenes = {"LauncherMain"},
        .farm = {.order = 34, .target = 5},
    },
    {
        .code = "Tower",
        .title = "盖高塔",
        .friendIcon = "pancakes",
        .palette = Palette::coconut,
        .dappid = "RezirudErerev",
        .scenes = {"RezirudErerevMain"},
        .farm = {.order = 17, .target = 8},
    },
    {
        .code = "JP",
        .title = "像素跳跃",
        .friendIcon = "robot",
        .palette = Palette::grape,
        .dappid = "VivoVirev",
        .scenes = {"VivoVirevMain"},
        .farm = {.order = 48, .target = 8},
    },
    {
        .code = "CS",
        .title = "水母穿彩环",
        .friendIcon = "jellyfish",
        .palette = Palette::avocado,
        .dappid = "vedezOvader",
        .scenes = {"VedezOvaderHome", "VedezOvaderMain"},
        .farm = {.order = 72, .target = 6},
    },
    {
        .code = "VUZ",
        .title = "表情包滚下山",
        .friendIcon = "zany-face",
        .palette = Palette::apple,
        .dappid = "ZezodOdezIziVovo",
        .scenes = {"ZezodOdezIziVovoMain"},
        .farm = {.order = 29, .target = 10},
    },
    {
        .code = "ESD",
        .title = "滚动的表情包",
        .friendIcon = "star-struck",
        .palette = Palette::cherry,
        .dappid = "vezodAzazeveZive",
        .scenes = {"Main", "CharacterSelection"},
        .farm = {.order = 33, .target = 8},
    },
    {
        .code = "FN",
        .title = "忍者救美女",
        .friendIcon = "raccoon",
        .palette = Palette::avocado,
        .dappid = "zovavAzude",
        .scenes = {"Main", "CharacterSelection"},
        .farm = {.order = 69, .target = 10},
    },
};

}  // namespace Tovani::Game::Rows
