#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

inline constexpr GameSpec casualGames[] = {
    {
        .code = "DuvorOdova",
        .title = "飞机制造工厂",
        .friendIcon = "beaver",
        .palette = Palette::lemon,
        .dappid = "DuvorOdova",
        .scenes = {"DuvorOdovaMain"},
        .farm = {.order = 83, .target = 12},
    },
    {
        .code = "match30",
        .title = "放置三消",
        .friendIcon = "panda",
        .palette = Palette::avocado,
        .dappid = "match30",
        .scenes = {"Match30Main"},
        .farm = {.order = 37, .target = 20},
    },
    {
        .code = "Duroz100",
        .title = "坚果藏哪儿",
        .friendIcon = "chipmunk",
        .palette = Palette::apple,
        .dappid = "Duroz100",
        .scenes = {"Duroz100Main"},
        .farm = {.order = 46, .target = 5},
    },
    {
        .code = "VuzeZudiro",
        .title = "数字拖拖",
        .friendIcon = "crab",
        .palette = Palette::tangerine,
        .dappid = "Drag",
        .serverName = "VuzeZudiro",
        .scenes = {"DragMain"},
        .farm = {.order = 49, .target = 10},
    },
    {
        .code = "ZezezuRedeva",
        .title = "长颈鹿归位",
        .friendIcon = "giraffe",
        .palette = Palette::tangerine,
        .dappid = "numpzl",
        .serverName = "ZezezuRedeva",
        .scenes = {"NumpzlMain"},
        .farm = {.order = 55, .target = 2},
    },
};

}  // namespace Tovani::Game::Rows
