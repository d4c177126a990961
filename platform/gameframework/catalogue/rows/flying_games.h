/*
 * Defines four constant game rows, two of which give the server a name different from their
 * dappid.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// In RB the code, dappid and server name all differ, and the scenes DazuridHome and DazuridMain
// follow the server name; Vezeda's scenes do the same. Look up each string by its own member. BT's
// first scene, MainMenu, is also listed by the Merge row in another table, so it is not unique to
// BT.
inline constexpr GameSpec flyingGames[] = {
    {
        .code = "BT",
        .title = "把老板扔到火星",
        .friendIcon = "rooster",
        .palette = Palette::cherry,
        .dappid = "RariZava",
        .scenes = {"MainMenu", "vorlap", "VorlapMain"},
        .farm = {.order = 51, .target = 30},
    },
    {
        .code = "FD",
        .title = "勇者喂龙",
        .friendIcon = "dragon-face",
        .palette = Palette::tangerine,
        .dappid = "rizuvezadaVezivu",
        .scenes = {"lvlMain", "RizuvezadaVezivuMain"},
        .farm = {.order = 7, .target = 10},
    },
    {
        .code = "RB",
        .title = "小鸟出击",
        .friendIcon = "phoenix-bird",
        .palette = Palette::coconut,
        .dappid = "VizaridUdor",
        .serverName = "Dazurid",
        .scenes = {"DazuridHome", "DazuridMain"},
        .farm = {.order = 81, .target = 6},
    },
    {
        .code = "Vezeda",
        .title = "小鸟穿柱",
        .friendIcon = "bird",
        .palette = Palette::blueberry,
        .dappid = "ZeziduVove",
        .serverName = "Vezeda",
        .scenes = {"VezedaHome", "VezedaMain"},
        .farm = {.order = 66, .target = 5},
    },
};

}  // namespace Tovani::Game::Rows
