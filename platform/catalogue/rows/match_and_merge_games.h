/*
 * Describes five matching and merging games as constant GameSpec rows. Each row has help lines and
 * two scenes, the second of which is the play scene, and each turns the map off. Merge keeps the
 * default record, registration and gameOver settings, while the other four check registration at
 * the home scene with checkHours 0 and tell of a failure. ZAZ is the fullest row because it keeps
 * bests for both level and score; its record, bests, signature and gameOver lists are joined only
 * by field names written as strings, which the compiler does not check against each other.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// ZAZ's second best names its members and so shows what the bare strings in the first one mean:
// value, best, previous. It has to name them because it also sets marks. A field such as
// pre_best_score stands in bests, signature and leftZero, so renaming it means changing all three.
// For createTime the third slot is the source, and notFilled stands there in place of a field
// name. D11 and V2048 pair switchesOn = false with alwaysStamps = true. Scene strings keep their
// odd spelling: "2048BircksMain" must read the same in scenes and playSceneName.
inline constexpr GameSpec matchAndMergeGames[] = {
    {
        .code = "ZAZ",
        .title = "消灭宝石",
        .help = {
            "点相连的同色宝石，把它们消掉",
            "一次消得越多，得分越高",
            "剩得少有奖励，超过目标分就过关",
        },
        .friendIcon = "blackbird",
        .palette = Palette::avocado,
        .dappid = "Zaz",
        .gameOverName = "PopGameOver",
        .scenes = {"PopHome", "PopMain"},
        .playSceneName = "PopMain",
        .farm = {.order = 22, .target = 10000},
        .record = {
            .fields = {
                {.name = "level", .initial = "1", .keep = Keep::answeredFromInitial},
                {"best_level"}, {"pre_best_level"}, {"goalScore"},
                {.name = "prevScore", .keep = Keep::local},
                {"newGame", FieldType::boolean},
            },
        },
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
            .score = Keep::local,
        },
        .gameOver = {
            .bests = {
                {"level", "best_level", "pre_best_level"},
                {.value = "score", .best = "best_score", .previous = "pre_best_score",
                 .marks = false},
            },
            .actionReset = ActionReset::never,
            .signature = {
                {"ucode"}, {"mobile"}, {"dappid"}, {"score"}, {"best_score"}, {"pre_best_score"},
                {"level"}, {"best_level"}, {"pre_best_level"},
            },
            .fields = {
                {"level"}, {"best_level"}, {"pre_best_level"},
                {"createTime", FieldType::date, notFilled},
            },
            .leftZero = {"pre_best_score"},
        },
        .challenge = {.value = "level"},
        .screens = {
            .asksAt = Place::homeScene,
            .map = false,
            .pause = PauseMode::timeGoesOn,
        },
    },
    {
        .code = "Merge",
        .title = "合并游戏",
        .help = {
            "把点心拖进烤盘，成对的点一下会转向",
            "三个相同的连在一起，合成更高一级",
            "烤盘摆满就结束",
        },
        .friendIcon = "cupcake",
        .palette = Palette::lemon,
        .dappid = "virevIvov",
        .scenes = {"MainMenu", "GameScene"},
        .playSceneName = "GameScene",
        .farm = {.order = 16, .target = 1400},
        .screens = {.map = false},
    },
    {
        .code = "R2048",
        .title = "数字和方块",
        .help = {
            "左右滑动移动方块，点一下落到底",
            "相同的数字碰在一起就合并得分",
            "别让方块堵住中间的入口",
        },
        .friendIcon = "sloth",
        .palette = Palette::coconut,
        .dappid = "zoduro2048",
        .serverName = "g2048Bricks",
        .scenes = {"2048BircksHome", "2048BircksMain"},
        .playSceneName = "2048BircksMain",
        .farm = {.order = 35, .target = 3000},
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
        },
        .gameOver = {
            .actionReset = ActionReset::runStart,
            .fields = {{"createTime", FieldType::date, notFilled}},
        },
        .screens = {
            .asksAt = Place::bothScenes,
            .map = false,
        },
    },
    {
        .code = "D11",
        .title = "合到11",
        .help = {
            "点相连的相同数字，合成大一号",
            "新数字留在你点的那一格",
            "没有相邻的相同数字就结束",
        },
        .friendIcon = "rabbit-face",
        .palette = Palette::strawberry,
        .dappid = "rud11",
        .scenes = {"Rud11Home", "Rud11Main"},
        .playSceneName = "Rud11Main",
        .farm = {.order = 26, .target = 500},
        .record = {.switchesOn = false},
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
            .alwaysStamps = true,
        },
        .screens = {
            .map = false,
        },
    },
    {
        .code = "V2048",
        .title = "数字合并经典版",
        .help = {
            "上下左右滑动，所有数字一起移动",
            "相同的数字撞在一起就合并得分",
            "格子满了又不能合并就结束",
        },
        .friendIcon = "cat-face",
        .palette = Palette::grape,
        .dappid = "2048Classic",
        .serverName = "g2048Classic",
        .scenes = {"2048Home", "2048Main"},
        .playSceneName = "2048Main",
        .farm = {.order = 2, .target = 3000},
        .record = {.fields = {{"revivePrice", FieldType::decimal}}, .switchesOn = false},
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
            .alwaysStamps = true,
        },
        .screens = {
            .map = false,
            .pause = PauseMode::timeGoesOn,
        },
    },
};

}  // namespace Tovani::Game::Rows
