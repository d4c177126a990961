/*
 * Describes six games as rows of GameSpec, fixed at compile time, so there is no start-up step and
 * nothing here changes while the program runs. A row joins a game's code and title to its help
 * lines, scenes, farm figures and, where needed, the fields it records and its end-of-run
 * settings. Whatever a row leaves out falls back to what GameSpec gives that member, so a short
 * row is still complete. All six rows turn refreshesUid off, so that setting has to be repeated in
 * a row added to this group if it should behave alike.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Designated initializers must follow the order in which GameSpec declares its members; moving
// .farm above .scenes would not compile. Field entries come in two forms: {"level"} gives the name
// alone, with the type as second slot in {"gold_coins", FieldType::decimal}, while an entry that
// skips the type has to name its members, as {.name = "level", .initial = "1"} does. Initial
// values are text even for numbers, so stars in DederIzoreva begins as "100". Farm orders need not
// follow row order, but none repeats in these catalogues, so give a new row a number that is still
// free.
inline constexpr GameSpec defence[] = {
    {
        .code = "BX",
        .title = "弹弹球",
        .help = {
            "往下拉瞄准，松手打出所有的球",
            "花盆的数字打到零就碎，圆环加一个球",
            "花盆越过虚线就结束",
        },
        .friendIcon = "lady-beetle",
        .palette = Palette::strawberry,
        .dappid = "DuvuD",
        .scenes = {"DuvuDMain"},
        .farm = {.order = 30, .target = 24},
        .registration = {.refreshesUid = false},
        .gameOver = {.plays = {.atStart = 1, .atReplay = 1}, .signature = {{"ucode"}, {"mobile"}}},
        .screens = {.replayDelay = 0.5f},
    },
    {
        .code = "BS",
        .title = "射击",
        .help = {
            "拖动小虾，泡泡会自己射出去",
            "每打中一下得 1 分，打破的那下不算",
            "接住星星和道具，别让水母沉进沙里",
        },
        .friendIcon = "shrimp",
        .palette = Palette::melon,
        .dappid = "ZaziziDarezoza",
        .scenes = {"ZaziziDarezozaMain", "ZaziziDarezozaUpgrade", "ZaziziDarezozaCharacter"},
        .farm = {.order = 59, .target = 1200},
        .record = {.fields = {{.name = "stars", .keep = Keep::counted}}},
        .registration = {.refreshesUid = false},
        .gameOver = {.plays = {.atStart = 1, .atReplay = 1}},
        .screens = {.replayDelay = 0.5f, .panelDelay = 0.5f},
    },
    {
        .code = "Stair",
        .title = "楼梯神枪手",
        .help = {
            "枪口上下摆动，点一下就开枪",
            "打中头得 10 分，打中身体得 1 分",
            "每层只有一枪，打偏了强盗就还手",
        },
        .friendIcon = "cowboy-hat-face",
        .palette = Palette::tangerine,
        .dappid = "ZorureDid",
        .scenes = {"ZorureDidMain"},
        .farm = {.order = 73, .target = 110},
        .record = {
            .fields = {
                {.name = "gold_coins", .type = FieldType::decimal, .keep = Keep::counted},
                {.name = "level", .initial = "1"}, {"best_level"}, {"pre_best_level"},
            },
        },
        .registration = {.refreshesUid = false},
        .screens = {.panelDelay = 2},
    },
    {
        .code = "ReridUvor",
        .title = "守护神",
        .help = {
            "点一下让狮子掉头，按住加速",
            "每拍飞一个坏蛋得 1 分",
            "每面护盾能挡一次，女神被撞两次就结束",
        },
        .friendIcon = "lion",
        .palette = Palette::tangerine,
        .dappid = "reridUvor",
        .scenes = {"ReridUvorMain"},
        .farm = {.order = 77, .target = 75},
        .record = {
            .fields = {
                {"level"}, {"best_level"}, {"pre_best_level"}, {"last_level"},
                {"gold_coins", FieldType::decimal},
            },
        },
        .registration = {.refreshesUid = false},
        .screens = {.panelDelay = 1, .map = false},
    },
    {
        .code = "DederIzoreva",
        .title = "轨道防御",
        .help = {
            "按住屏幕，在轨道上铺出光珠",
            "光珠挡住陨石得 1 分，能量也还给你",
            "能量有限，别让陨石撞上护盾",
        },
        .friendIcon = "ringed-planet",
        .palette = Palette::cherry,
        .dappid = "dederIzoreva",
        .scenes = {"DederIzorevaMain"},
        .farm = {.order = 82, .target = 30},
        .record = {
            .fields = {
                {.name = "stars", .initial = "100"}, {"avatar1"}, {"avatar2"}, {"avatar3"},
                {"playerAvatars", FieldType::text},
            },
        },
        .registration = {.refreshesUid = false},
        .screens = {.replaysInPlace = true, .map = false},
    },
    {
        .code = "VovoZU",
        .title = "骰子的战争",
        .help = {
            "把骰子拖到空格里，它会自己开火",
            "颜色和点数相同的骰子能花金币合成",
            "别让发条兵走到终点，每过一波自动存档",
        },
        .friendIcon = "game-die",
        .palette = Palette::apple,
        .dappid = "vovoZU",
        .scenes = {"VovoZUMain"},
        .farm = {.order = 88, .target = 2400},
        .registration = {.refreshesUid = false},
        .screens = {.map = false},
    },
};

}  // namespace Tovani::Game::Rows
