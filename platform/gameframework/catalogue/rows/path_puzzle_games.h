/*
 * Defines four constant rows for level-based games on the platform api, each with three scenes and
 * a farm target of 1.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Scene names follow no single pattern, so they have to be written out. CN opens with
// RizererIderozoMain and then changes prefix to C_N_, ending in C_N_Main, which means two of its
// scenes end in Main. OTD calls its middle scene LevelMenu where the others use SelectLevel. CP's
// scenes start with C_P_ and share nothing with its dappid.
inline constexpr GameSpec pathPuzzleGames[] = {
    {
        .code = "CF",
        .title = "给你点颜色连连",
        .friendIcon = "peacock",
        .palette = Palette::melon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "VidirIzoz",
        .scenes = {"VidirIzozHome", "VidirIzozSelectLevel", "VidirIzozMain"},
        .farm = {.order = 4, .target = 1},
    },
    {
        .code = "CN",
        .title = "数字连连看",
        .friendIcon = "locomotive",
        .palette = Palette::strawberry,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "RizererIderozo",
        .scenes = {"RizererIderozoMain", "C_N_SelectLevel", "C_N_Main"},
        .farm = {.order = 65, .target = 1},
    },
    {
        .code = "OTD",
        .title = "一笔画",
        .friendIcon = "snail",
        .palette = Palette::avocado,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZozAdeduVavo",
        .scenes = {"ZozAdeduVavoHome", "ZozAdeduVavoLevelMenu", "ZozAdeduVavoMain"},
        .farm = {.order = 8, .target = 1},
    },
    {
        .code = "CP",
        .title = "接管子",
        .friendIcon = "spouting-whale",
        .palette = Palette::blueberry,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "RizavuvUdire",
        .scenes = {"C_P_Home", "C_P_SelectLevel", "C_P_Main"},
        .farm = {.order = 14, .target = 1},
    },
};

}  // namespace Tovani::Game::Rows
