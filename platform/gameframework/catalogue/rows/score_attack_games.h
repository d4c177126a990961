/*
 * Defines eleven constant rows for single-scene games that leave form, api and server name at the
 * GameSpec defaults. They differ chiefly in their farm targets, which are positive for eight games
 * and negative for three. Each scene name is the dappid with its first letter in upper case,
 * followed by Main. That pattern holds in this table but not across the catalogue, so the scene is
 * still written out.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// CH, FP and QT have negative targets: -30000, -300 and -8000. Signed comparison reverses their
// magnitudes, so -250 is greater than -300 although 250 is less than 300; dropping a minus sign
// would change which results rank above the target. The member holding target must therefore be
// signed and wide enough for -30000. Codes are unrelated to dappids in most rows, as with PPK and
// paddleWaves or ZO and zero, so searching for one will not find uses of the other.
inline constexpr GameSpec scoreAttackGames[] = {
    {
        .code = "CC",
        .title = "色差达人",
        .friendIcon = "flamingo",
        .palette = Palette::strawberry,
        .dappid = "devevUruzo",
        .scenes = {"DevevUruzoMain"},
        .farm = {.order = 21, .target = 6},
    },
    {
        .code = "CH",
        .title = "围住表情包",
        .friendIcon = "smiling-face-with-horns",
        .palette = Palette::grape,
        .dappid = "zizidEza",
        .scenes = {"ZizidEzaMain"},
        .farm = {.order = 58, .target = -30000},
    },
    {
        .code = "CR",
        .title = "颜色对对碰",
        .friendIcon = "lollipop",
        .palette = Palette::strawberry,
        .dappid = "revarAridav",
        .scenes = {"RevarAridavMain"},
        .farm = {.order = 42, .target = 8},
    },
    {
        .code = "EEM",
        .title = "吃蛋人",
        .friendIcon = "fox",
        .palette = Palette::tangerine,
        .dappid = "vovAriVev",
        .scenes = {"VovAriVevMain"},
        .farm = {.order = 31, .target = 6},
    },
    {
        .code = "FP",
        .title = "数字谜盘",
        .friendIcon = "owl",
        .palette = Palette::grape,
        .dappid = "fifteenPuzzle",
        .scenes = {"FifteenPuzzleMain"},
        .farm = {.order = 71, .target = -300},
    },
    {
        .code = "Maths",
        .title = "数字游戏",
        .friendIcon = "nerd-face",
        .palette = Palette::lemon,
        .dappid = "mathGame",
        .scenes = {"MathGameMain"},
        .farm = {.order = 44, .target = 5},
    },
    {
        .code = "PPK",
        .title = "球拍挡球",
        .friendIcon = "ping-pong",
        .palette = Palette::melon,
        .dappid = "paddleWaves",
        .scenes = {"PaddleWavesMain"},
        .farm = {.order = 19, .target = 10},
    },
    {
        .code = "QT",
        .title = "快速点击",
        .friendIcon = "frog",
        .palette = Palette::apple,
        .dappid = "quickTap",
        .scenes = {"QuickTapMain"},
        .farm = {.order = 41, .target = -8000},
    },
    {
        .code = "Stick",
        .title = "棍子搭桥",
        .friendIcon = "koala",
        .palette = Palette::tangerine,
        .dappid = "stickBridge",
        .scenes = {"StickBridgeMain"},
        .farm = {.order = 23, .target = 5},
    },
    {
        .code = "RaverIrav",
        .title = "射球球",
        .friendIcon = "octopus",
        .palette = Palette::avocado,
        .dappid = "RaverIrav",
        .scenes = {"RaverIravMain"},
        .farm = {.order = 64, .target = 8},
    },
    {
        .code = "ZO",
        .title = "派对转盘",
        .friendIcon = "partying-face",
        .palette = Palette::grape,
        .dappid = "zero",
        .scenes = {"ZeroMain"},
        .farm = {.order = 67, .target = 8},
    },
};

}  // namespace Tovani::Game::Rows
