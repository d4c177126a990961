/*
 * Provides six constant game rows that set just the basic members and the farm numbers. No row
 * gives a server name, a form or an api, so those stay at the GameSpec defaults. Five of the games
 * have one scene, and BS has three.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// BS lists its Main scene first, ahead of Upgrade and Character, whereas rows in other tables put
// a Home scene first, so the position in the list does not tell which scene is which. DederIzoreva
// and dederIzoreva, the code and dappid of one row, differ by a single capital and are not
// interchangeable.
inline constexpr GameSpec defenceGames[] = {
    {
        .code = "VovoZU",
        .title = "骰子的战争",
        .friendIcon = "game-die",
        .palette = Palette::apple,
        .dappid = "vovoZU",
        .scenes = {"VovoZUMain"},
        .farm = {.order = 88, .target = 10},
    },
    {
        .code = "BS",
        .title = "射击",
        .friendIcon = "shrimp",
        .palette = Palette::melon,
        .dappid = "ZaziziDarezoza",
        .scenes = {"ZaziziDarezozaMain", "ZaziziDarezozaUpgrade", "ZaziziDarezozaCharacter"},
        .farm = {.order = 59, .target = 15},
    },
    {
        .code = "Stair",
        .title = "楼梯神枪手",
        .friendIcon = "cowboy-hat-face",
        .palette = Palette::tangerine,
        .dappid = "ZorureDid",
        .scenes = {"ZorureDidMain"},
        .farm = {.order = 73, .target = 6},
    },
    {
        .code = "BX",
        .title = "弹弹球",
        .friendIcon = "lady-beetle",
        .palette = Palette::strawberry,
        .dappid = "DuvuD",
        .scenes = {"DuvuDMain"},
        .farm = {.order = 30, .target = 8},
    },
    {
        .code = "DederIzoreva",
        .title = "轨道防御",
        .friendIcon = "ringed-planet",
        .palette = Palette::cherry,
        .dappid = "dederIzoreva",
        .scenes = {"DederIzorevaMain"},
        .farm = {.order = 82, .target = 10},
    },
    {
        .code = "ReridUvor",
        .title = "守护神",
        .friendIcon = "lion",
        .palette = Palette::tangerine,
        .dappid = "reridUvor",
        .scenes = {"ReridUvorMain"},
        .farm = {.order = 77, .target = 10},
    },
};

}  // namespace Tovani::Game::Rows
