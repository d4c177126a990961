/*
 * Describes five ball and reflex games as constant data, each played in a single scene, which is
 * why no row names a separate play scene. All five turn the map off, while the start panel, replay
 * in place and challenge marking are set row by row. BB is the only one with several modes and so
 * the only one that lists its own record fields and bests; the others leave both to the defaults
 * of GameSpec.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// BB keeps one best per mode and picks it by the text in _mode: a score of 30 in mode "1" belongs
// to best_score_sliding, not to best_score. A new mode therefore needs its own bests entry with a
// matching condition, a record field kept as Keep::larger and an entry in gameOver.fields. The two
// extra bests have no previous value, so they are written with designators; the first is
// positional and must keep the order value, best, previous, condition. They also set marks to
// false, unlike the first.
inline constexpr GameSpec ballGames[] = {
    {
        .code = "BB",
        .title = "投篮大赛",
        .help = {
            "按住篮球，朝篮筐的方向拉出去",
            "连续空心入网，得分一次比一次高",
            "投丢一球就结束，星星可以换新球",
        },
        .friendIcon = "basketball",
        .palette = Palette::grape,
        .dappid = "basketBall",
        .scenes = {"BasketBallMain"},
        .farm = {.order = 15, .target = 18},
        .record = {
            .fields = {
                {.name = "stars", .initial = "100"},
                {.name = "best_score_sliding", .keep = Keep::larger},
                {.name = "best_score_time", .keep = Keep::larger}, {"earning", FieldType::real},
                {.name = "_mode", .keep = Keep::local},
            },
        },
        .gameOver = {
            .bests = {
                {"score", "best_score", "pre_best_score", {"_mode", "0"}},
                {.value = "score", .best = "best_score_sliding", .when = {"_mode", "1"}, .marks = false},
                {.value = "score", .best = "best_score_time", .when = {"_mode", "2"}, .marks = false},
            },
            .fields = {{"best_score_sliding"}, {"best_score_time"}},
            .leftZero = {"pre_best_score"},
            .sendsDappid = false,
            .marksChallenge = false,
        },
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .replaysInPlace = true,
            .map = false,
        },
    },
    {
        .code = "BJ",
        .title = "控球大师",
        .help = {
            "点皮球把它顶起来，每顶一次得一分",
            "点左边球往右飞，点得越低飞得越高",
            "别让球掉进水里",
        },
        .friendIcon = "seal",
        .palette = Palette::blueberry,
        .dappid = "ballJuggling",
        .scenes = {"BallJugglingMain"},
        .farm = {.order = 45, .target = 40},
        .gameOver = {.sendsDappid = false},
        .screens = {.replaysInPlace = true, .map = false},
    },
    {
        .code = "BP",
        .title = "保护禾苗",
        .help = {
            "拖动小伞，推开落下的冰雹和土块",
            "每坚持一秒得一分，它们越落越快",
            "泡泡被碰到就结束了",
        },
        .friendIcon = "seedling",
        .palette = Palette::melon,
        .dappid = "bubbleProtector",
        .scenes = {"BubbleProtectorMain"},
        .farm = {.order = 39, .target = 75},
        .registration = {.signature = {{"ucode"}, {"dappId", "dappid"}}},
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .replaysInPlace = true,
            .map = false,
        },
    },
    {
        .code = "CL",
        .title = "穿越绳子",
        .help = {
            "点一下屏幕，救生圈就跳一下，得 1 分",
            "每 10 分，绳子就跑得更快",
            "救生圈碰到绳子就结束",
        },
        .friendIcon = "tropical-fish",
        .palette = Palette::melon,
        .dappid = "circleLine",
        .scenes = {"CircleLineMain"},
        .farm = {.order = 76, .target = 35},
        .registration = {.score = Keep::zero},
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .panelDelay = 1,
            .map = false,
        },
    },
    {
        .code = "CM",
        .title = "捕捉小怪",
        .help = {
            "画个小圈围住小怪，它不动了就被捉住",
            "画线会用掉绳索，捉到小怪补绳索和时间",
            "绳索、时间用完或小怪超过五只就结束",
        },
        .friendIcon = "ghost",
        .palette = Palette::cherry,
        .dappid = "captureMonsters",
        .scenes = {"CaptureMonstersMain"},
        .farm = {.order = 60, .target = 22},
        .gameOver = {.marksChallenge = false},
        .screens = {.map = false},
    },
};

}  // namespace Tovani::Game::Rows
