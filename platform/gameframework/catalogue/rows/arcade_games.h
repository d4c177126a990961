/*
 * Supplies ten constant game rows in which the code, the dappid, the server name and the scene
 * names are separate strings. For eight of them the dappid is the same as the code, and no server
 * name is given. The other two, JumpGame and NarrowPassage, have a shorter dappid and set
 * serverName to the code. All ten leave form and api at the GameSpec defaults.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Do not build one name from another. JumpGame has the dappid Jump, but its scene is JumpGameMain,
// which follows the code; ColorDash has a scene called just ColorDash, with no Main at the end.
// RoundBall lists two scenes, Home before Main, where the other rows list one. When a dappid
// differs from the code, check whether the row also needs serverName, because leaving it out
// compiles without a warning and falls back to the default.
inline constexpr GameSpec arcadeGames[] = {
    {
        .code = "CircleLeap",
        .title = "蝴蝶绕花飞",
        .friendIcon = "butterfly",
        .palette = Palette::melon,
        .dappid = "CircleLeap",
        .scenes = {"CircleLeapMain"},
        .farm = {.order = 54, .target = 6},
    },
    {
        .code = "ColorCatch",
        .title = "袜子找篮子",
        .friendIcon = "socks",
        .palette = Palette::strawberry,
        .dappid = "ColorCatch",
        .scenes = {"ColorCatchMain"},
        .farm = {.order = 38, .target = 8},
    },
    {
        .code = "ColorDash",
        .title = "色球冲冲",
        .friendIcon = "tiger-face",
        .palette = Palette::cherry,
        .dappid = "ColorDash",
        .scenes = {"ColorDash"},
        .farm = {.order = 56, .target = 6},
    },
    {
        .code = "JumpGame",
        .title = "冷热跳跳",
        .friendIcon = "hot-face",
        .palette = Palette::blueberry,
        .dappid = "Jump",
        .serverName = "JumpGame",
        .scenes = {"JumpGameMain"},
        .farm = {.order = 62, .target = 8},
    },
    {
        .code = "BoxStacker",
        .title = "堆箱子",
        .friendIcon = "elephant",
        .palette = Palette::strawberry,
        .dappid = "BoxStacker",
        .scenes = {"BoxStackerMain"},
        .farm = {.order = 13, .target = 8},
    },
    {
        .code = "NarrowPassage",
        .title = "旋转的陷阱",
        .friendIcon = "bat",
        .palette = Palette::avocado,
        .dappid = "Narrow",
        .serverName = "NarrowPassage",
        .scenes = {"NarrowPassageMain"},
        .farm = {.order = 85, .target = 6},
    },
    {
        .code = "Pinball",
        .title = "碰球球",
        .friendIcon = "lobster",
        .palette = Palette::blueberry,
        .dappid = "Pinball",
        .scenes = {"PinballMain"},
        .farm = {.order = 53, .target = 20},
    },
    {
        .code = "SpiderJump",
        .title = "蛛丝飞荡-远征",
        .friendIcon = "orangutan",
        .palette = Palette::melon,
        .dappid = "SpiderJump",
        .scenes = {"SpiderJumpMain"},
        .farm = {.order = 80, .target = 10},
    },
    {
        .code = "SpiderUp",
        .title = "蛛丝飞荡-突破",
        .friendIcon = "spider",
        .palette = Palette::grape,
        .dappid = "SpiderUp",
        .scenes = {"SpiderUpMain"},
        .farm = {.order = 84, .target = 10},
    },
    {
        .code = "RoundBall",
        .title = "疯狂转转转",
        .friendIcon = "hamster",
        .palette = Palette::coconut,
        .dappid = "RoundBall",
        .scenes = {"RoundBallHome", "RoundBallMain"},
        .farm = {.order = 50, .target = 6},
    },
};

}  // namespace Tovani::Game::Rows
