/*
 * Describes seven driving and flying games as constant GameSpec rows. Most of the variety lies in
 * what a run earns: Skate, ZedezaDureve and ECC hold gold_coins as a counted decimal, ZarorIzeze
 * keeps its coins local, and MB and BBR record no fields of their own. The farm value is named
 * only where it differs from the default, as best_cash in ECC and best_level in ZarorIzeze. Every
 * row except PB turns refreshesUid off, and PB and BBR also choose how score is kept at
 * registration.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// ECC's sum adds cash into gold_coins, so cash of 40 on top of 100 coins makes 140; both names
// must match record fields. In PB's gameOver, goldCoins is a separate name with notFilled as its
// source, not the record's gold_coins. Help lines quote rules as numbers, such as the 30 coins in
// ZarorIzeze, and nothing ties them to the game, so change the text along with the rule. They also
// help in judging targets: at one point per half second, a score of 38 in ZedezaDureve takes 19
// seconds, while 45 in Skate takes 45.
inline constexpr GameSpec racing[] = {
    {
        .code = "Skate",
        .title = "滑雪大赛",
        .help = {
            "按住屏幕向左转，松开向右转",
            "别撞上障碍，也别滑出雪道",
            "每秒得 1 分，金币可以换角色",
        },
        .friendIcon = "penguin",
        .palette = Palette::blueberry,
        .dappid = "ZozodIveda",
        .scenes = {"ZozodIvedaMain", "Character"},
        .farm = {.order = 25, .target = 45},
        .record = {.fields = {{.name = "gold_coins", .type = FieldType::decimal, .keep = Keep::counted}}},
        .registration = {
            .signature = {
                {"ucode"}, {"mobile"}, {"dappid"}, {"score"}, {"best_score"}, {"pre_best_score"},
            },
            .refreshesUid = false,
        },
        .gameOver = {.plays = {.atStart = 1, .atReplay = 1}},
    },
    {
        .code = "ZedezaDureve",
        .title = "无尽的赛车",
        .help = {
            "左右滑动换车道，上下滑动加速",
            "躲开车流，当心迎面来的车",
            "每半秒得 1 分，金币可以换新车",
        },
        .friendIcon = "taxi",
        .palette = Palette::coconut,
        .dappid = "ZedezaDureve",
        .scenes = {"ZedezaDureveMain"},
        .farm = {.order = 63, .target = 38},
        .record = {
            .fields = {
                {.name = "gold_coins", .type = FieldType::decimal, .keep = Keep::counted},
                {"firstTime"},
            },
        },
        .registration = {.refreshesUid = false},
        .gameOver = {.plays = {.atStart = 1}},
        .screens = {
            .panelDelay = 1.2f,
            .map = false,
        },
    },
    {
        .code = "ECC",
        .title = "车神传奇",
        .help = {
            "按住屏幕左边或右边，车就转弯",
            "引追兵撞车，捡金币，攒钱买新车",
            "躲开追兵和障碍，耐久用完就结束",
        },
        .friendIcon = "tractor",
        .palette = Palette::lemon,
        .dappid = "darirerAvaZidiz",
        .scenes = {"DarirerAvaZidizMain"},
        .farm = {.order = 70, .target = 90, .value = "best_cash"},
        .record = {
            .fields = {
                {"destroy_car"}, {"destroy_car_total"}, {"cash", FieldType::decimal},
                {"best_cash", FieldType::decimal}, {"pre_best_cash", FieldType::decimal},
                {.name = "gold_coins", .type = FieldType::decimal, .keep = Keep::counted},
                {"health", FieldType::real}, {"health_max", FieldType::real},
            },
        },
        .registration = {.refreshesUid = false},
        .gameOver = {
            .bests = {{"cash", "best_cash", "pre_best_cash"}},
            .sum = {.of = "cash", .in = "gold_coins"},
            .plays = {.atStart = 1, .atReplay = 1},
            .fields = {
                {"cash", FieldType::decimal}, {"best_cash", FieldType::decimal},
                {"pre_best_cash", FieldType::decimal}, {"gold_coins", FieldType::decimal},
                {"destroy_car"}, {"destroy_car_total"},
            },
        },
        .screens = {.map = false},
    },
    {
        .code = "ZarorIzeze",
        .title = "太空轨道",
        .help = {
            "点一下出发，再点一下就掉头",
            "收齐轨道上的 30 枚金币就过关",
            "躲开导弹，卡在金币上的也会炸",
        },
        .friendIcon = "flying-saucer",
        .palette = Palette::cherry,
        .dappid = "zarorIzeze",
        .scenes = {"ZarorIzezeMain", "Game"},
        .playSceneName = "Game",
        .farm = {.order = 74, .target = 4, .value = "best_level"},
        .record = {
            .fields = {
                {.name = "level", .initial = "1", .keep = Keep::local}, {"best_level"},
                {"pre_best_level"}, {.name = "gold_coins", .keep = Keep::local},
                {.name = "_lost", .keep = Keep::local},
            },
        },
        .registration = {.refreshesUid = false},
        .gameOver = {
            .bests = {{"level", "best_level", "pre_best_level"}},
            .fields = {{"level"}, {"best_level"}, {"pre_best_level"}},
        },
        .challenge = {.value = "level"},
        .screens = {.map = false},
    },
    {
        .code = "PB",
        .title = "飞机和方块",
        .help = {
            "左右拖动飞机，它会自己开火",
            "打碎数字小的方块穿过去，铁块打不碎",
            "得分变成金币，用来升级伤害和射速",
        },
        .friendIcon = "small-airplane",
        .palette = Palette::blueberry,
        .dappid = "rovozOderi",
        .scenes = {"RovozOderiMain"},
        .farm = {.order = 78, .target = 1200},
        .record = {
            .fields = {
                {"wave_number"}, {"gold_coins"}, {"destroyed"},
                {.name = "destroyed_history", .keep = Keep::counted},
            },
        },
        .registration = {.score = Keep::local},
        .gameOver = {
            .reportsChallenges = false,
            .fields = {
                {"wave_number"}, {"destroyed"}, {"destroyed_history"},
                {"goldCoins", FieldType::decimal, notFilled},
            },
            .marksChallenge = false,
        },
        .screens = {.replaysInPlace = true, .homeReloads = false, .map = false},
    },
    {
        .code = "MB",
        .title = "山地摩托车",
        .help = {
            "按住油门前进，倾斜手机调整车身",
            "按住热气球甩出绳索，荡过石墙就松手",
            "骑得越远分越高，山羊碰到东西就结束",
        },
        .friendIcon = "ram",
        .palette = Palette::coconut,
        .dappid = "ruzazovuRure",
        .scenes = {"RuzazovuRureMain"},
        .farm = {.order = 86, .target = 65},
        .registration = {.refreshesUid = false},
        .gameOver = {.plays = {.atStart = 1, .atReplay = 1}},
        .screens = {.map = false},
    },
    {
        .code = "BBR",
        .title = "火箭砰砰砰",
        .help = {
            "火箭左右摇摆，点一下就朝前冲",
            "躲开星星和转杆，别掉出屏幕",
            "吃到闪电就无敌，快连点往上冲",
        },
        .friendIcon = "rocket",
        .palette = Palette::cherry,
        .dappid = "VivaVedeDavire",
        .scenes = {"VivaVedeDavireMain"},
        .farm = {.order = 89, .target = 44},
        .registration = {.refreshesUid = false, .score = Keep::zero},
    },
};

}  // namespace Tovani::Game::Rows
