/*
 * Describes five games as constant data and runs no code of its own. Each row names its members
 * with designated initialisers, which must stand in the order GameSpec declares them; a member
 * left out keeps the default that GameSpec gives it. The strings tie the parts of a row together:
 * the one scene is the dappid with a capital first letter plus "Main", and a record field that
 * comes back under .gameOver is spelled the same in both.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The rows do not stand in the order of .farm.order, which runs 57, 11, 9, 27, 36 here, so array
// position and farm order are separate things. A rename has to reach each use of a key: "eggs" in
// CTE is the record field, the .in of the sum and a game-over field, and "gold_coins" in CME is
// decimal both in the record and at game over. FR, HTB and MP give no .record, .registration or
// .gameOver and rest wholly on the defaults.
inline constexpr GameSpec reflexGames[] = {
    {
        .code = "CME",
        .title = "拦住我",
        .help = {
            "划一道栅栏，把小猪弹回来",
            "栅栏只有一道，别画在小猪身上",
            "每弹一次得 1 分，每 10 分得一枚金币",
        },
        .friendIcon = "pig-face",
        .palette = Palette::apple,
        .dappid = "ZevedIz",
        .scenes = {"ZevedIzMain"},
        .farm = {.order = 57, .target = 33},
        .record = {.fields = {{"money"}, {"gold_coins", FieldType::decimal}}},
        .registration = {.score = Keep::local},
        .gameOver = {
            .plays = {.atStart = 1, .atReplay = 1},
            .fields = {{"gold_coins", FieldType::decimal}},
        },
        .screens = {.map = false},
    },
    {
        .code = "CTE",
        .title = "接金蛋",
        .help = {
            "按住篮子，左右拖动",
            "每接住一颗金蛋得 1 分",
            "金蛋越落越快，漏掉一颗就结束",
        },
        .friendIcon = "goose",
        .palette = Palette::lemon,
        .dappid = "zezidEzeZuze",
        .scenes = {"ZezidEzeZuzeMain"},
        .farm = {.order = 11, .target = 75},
        .record = {.fields = {{"eggs"}}},
        .registration = {.authorized = false},
        .gameOver = {
            .sum = {.of = "score", .in = "eggs"},
            .plays = {.atStart = 2, .atReplay = 1},
            .fields = {{"eggs"}},
        },
        .screens = {.replaysInPlace = true, .map = false},
    },
    {
        .code = "FR",
        .title = "弹弹球向上冲",
        .help = {
            "点一下小鸡，它就跳起来",
            "左右滑动，让它落在蛋糕上",
            "跳得越高分越多，别掉下去",
        },
        .friendIcon = "hatching-chick",
        .palette = Palette::melon,
        .dappid = "doririvaRido",
        .scenes = {"DoririvaRidoMain"},
        .farm = {.order = 9, .target = 170},
        .screens = {.replaysInPlace = true, .map = false},
    },
    {
        .code = "HTB",
        .title = "接住球",
        .help = {
            "按住屏幕划动，铺出浮木",
            "铺成斜坡，让小熊慢慢往下滚",
            "别碰上下的尖桩，每秒得 1 分",
        },
        .friendIcon = "bear",
        .palette = Palette::melon,
        .dappid = "zazoRurEdov",
        .scenes = {"ZazoRurEdovMain"},
        .farm = {.order = 27, .target = 50},
        .screens = {.map = false},
    },
    {
        .code = "MP",
        .title = "拦住表情包",
        .help = {
            "手指指向哪边，浮条就转到哪边",
            "每挡回一次表情包得 1 分",
            "别让它撞到池边",
        },
        .friendIcon = "smiling-face-with-sunglasses",
        .palette = Palette::blueberry,
        .dappid = "zidaVido",
        .scenes = {"ZidaVidoMain"},
        .farm = {.order = 36, .target = 35},
        .screens = {.homeReloads = false, .map = false},
    },
};

}  // namespace Tovani::Game::Rows
