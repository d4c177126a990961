/*
 * Describes four flying games as constant GameSpec rows, with no logic of its own. Each row lists
 * its scenes, names one of them as the play scene and sets a farm order and target, then states
 * just the recording, registration or game-over settings that differ from the defaults. None of
 * the four has help lines, so that member keeps its default.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The play scene is found by its string and not by position: it is the second of three in BT but
// the last in the other rows. Code, dappid and serverName are separate identifiers and can't stand
// in for each other; RB uses "RB", "VizaridUdor" and "Dazurid". RB and Vezeda both check
// registration at the home scene and tell of a failure, but differ in checkHours, 0 against 8.
// FD's playNormal is a boolean, yet its initial value is still written as the text "true".
inline constexpr GameSpec flyingGames[] = {
    {
        .code = "BT",
        .title = "把老板扔到火星",
        .friendIcon = "rooster",
        .palette = Palette::cherry,
        .dappid = "RariZava",
        .scenes = {"MainMenu", "vorlap", "VorlapMain"},
        .playSceneName = "vorlap",
        .units = {{"score", Unit::metres}},
        .farm = {.order = 51, .target = 30},
        .record = {.fields = {{"current_score"}, {.name = "boss", .keep = Keep::local}}},
        .registration = {.play = Keep::answered},
        .gameOver = {.fields = {{"boss"}}},
    },
    {
        .code = "FD",
        .title = "勇者喂龙",
        .friendIcon = "dragon-face",
        .palette = Palette::tangerine,
        .dappid = "rizuvezadaVezivu",
        .scenes = {"lvlMain", "RizuvezadaVezivuMain"},
        .playSceneName = "RizuvezadaVezivuMain",
        .farm = {.order = 7, .target = 10},
        .record = {
            .fields = {{.name = "playNormal", .type = FieldType::boolean, .initial = "true"}},
        },
        .gameOver = {.plays = {.atStart = 1, .atReplay = 1}},
    },
    {
        .code = "RB",
        .title = "小鸟出击",
        .friendIcon = "phoenix-bird",
        .palette = Palette::coconut,
        .dappid = "VizaridUdor",
        .serverName = "Dazurid",
        .scenes = {"DazuridHome", "DazuridMain"},
        .playSceneName = "DazuridMain",
        .farm = {.order = 81, .target = 6},
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
        },
        .gameOver = {.bests = {{"score", "best_score"}}},
        .screens = {
            .asksAt = Place::homeScene,
            .map = false,
        },
    },
    {
        .code = "Vezeda",
        .title = "小鸟穿柱",
        .friendIcon = "bird",
        .palette = Palette::blueberry,
        .dappid = "ZeziduVove",
        .serverName = "Vezeda",
        .scenes = {"VezedaHome", "VezedaMain"},
        .playSceneName = "VezedaMain",
        .farm = {.order = 66, .target = 5},
        .registration = {
            .checkHours = 8,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
        },
        .gameOver = {.sendsDappid = false},
    },
};

}  // namespace Tovani::Game::Rows
