/*
 * Describes four arcade games as constant data, each with several scenes, so every row names the
 * one where play happens. Vezeda and RB also carry a serverName that differs from their dappid, so
 * the two names cannot stand in for each other. Registration varies most from row to row: the
 * check interval, where the check is made, whether failure is told and whether the uid is
 * refreshed are set separately.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The play scene cannot be worked out from its place or its ending: BT plays in vorlap, the second
// of three, although VorlapMain follows it, and FD's first scene also ends in Main but is not the
// one played. BT's score is in metres, so its target of 50000 is a height. RB's best names no
// previous value, unlike the three-part entries of other games. FD's playNormal starts as the text
// "true" even though its type is boolean, since initial values are written as strings.
inline constexpr GameSpec crackpot[] = {
    {
        .code = "FD",
        .title = "勇者喂龙",
        .help = {
            "按住屏幕左右移动，接住吃的",
            "连吃同一样，分数越加越多；钱币翻倍",
            "闹钟加 3 秒，公主扣 3 分，炸弹不能吃",
        },
        .friendIcon = "dragon-face",
        .palette = Palette::tangerine,
        .dappid = "rizuvezadaVezivu",
        .scenes = {"lvlMain", "RizuvezadaVezivuMain"},
        .playSceneName = "RizuvezadaVezivuMain",
        .farm = {.order = 7, .target = 45},
        .record = {
            .fields = {{.name = "playNormal", .type = FieldType::boolean, .initial = "true", .keep = Keep::local}},
        },
        .registration = {.refreshesUid = false},
        .gameOver = {.plays = {.atStart = 1, .atReplay = 1}},
    },
    {
        .code = "BT",
        .title = "把老板扔到火星",
        .help = {
            "老板落进光柱时点一下，把他踢上去",
            "落到靴子下面再踢，力气更大",
            "飞得越高越好，别让他掉下来",
        },
        .friendIcon = "rooster",
        .palette = Palette::cherry,
        .dappid = "RariZava",
        .scenes = {"MainMenu", "vorlap", "VorlapMain"},
        .playSceneName = "vorlap",
        .units = {{"score", Unit::metres}},
        .farm = {.order = 51, .target = 50000},
        .record = {.fields = {{"current_score"}, {.name = "boss", .keep = Keep::local}}},
        .registration = {.refreshesUid = false, .play = Keep::counted},
        .gameOver = {.fields = {{"boss"}}},
    },
    {
        .code = "Vezeda",
        .title = "小鸟穿柱",
        .help = {
            "点一下屏幕，扇一下翅膀",
            "从灯笼和竹竿之间穿过，得 1 分",
            "碰到它们或落地就结束",
        },
        .friendIcon = "bird",
        .palette = Palette::blueberry,
        .dappid = "ZeziduVove",
        .serverName = "Vezeda",
        .scenes = {"VezedaHome", "VezedaMain"},
        .playSceneName = "VezedaMain",
        .farm = {.order = 66, .target = 18},
        .registration = {
            .checkHours = 8,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
        },
        .gameOver = {.sendsDappid = false},
    },
    {
        .code = "RB",
        .title = "小鸟出击",
        .help = {
            "点一下屏幕，扇一下翅膀",
            "冲过缺口得 1 分，陶柱随即炸开",
            "越飞越快，别碰陶柱和沙地",
        },
        .friendIcon = "phoenix-bird",
        .palette = Palette::coconut,
        .dappid = "VizaridUdor",
        .serverName = "Dazurid",
        .scenes = {"DazuridHome", "DazuridMain"},
        .playSceneName = "DazuridMain",
        .farm = {.order = 81, .target = 20},
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
            .refreshesUid = false,
        },
        .gameOver = {.bests = {{"score", "best_score"}}},
        .screens = {
            .asksAt = Place::homeScene,
            .map = false,
        },
    },
};

}  // namespace Tovani::Game::Rows
