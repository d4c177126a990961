#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

inline constexpr GameSpec reflexGames[] = {
    {
        .code = "CME",
        .title = "拦住我",
        .friendIcon = "pig-face",
        .palette = Palette::apple,
        .dappid = "ZevedIz",
        .scenes = {"ZevedIzMain"},
        .farm = {.order = 57, .target = 8},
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
        .friendIcon = "goose",
        .palette = Palette::lemon,
        .dappid = "zezidEzeZuze",
        .scenes = {"ZezidEzeZuzeMain"},
        .farm = {.order = 11, .target = 10},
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
        .friendIcon = "hatching-chick",
        .palette = Palette::melon,
        .dappid = "doririvaRido",
        .scenes = {"DoririvaRidoMain"},
        .farm = {.order = 9, .target = 10},
        .screens = {.replaysInPlace = true, .map = false},
    },
    {
        .code = "HTB",
        .title = "接住球",
        .friendIcon = "bear",
        .palette = Palette::melon,
        .dappid = "zazoRurEdov",
        .scenes = {"ZazoRurEdovMain"},
        .farm = {.order = 27, .target = 8},
        .screens = {.map = false},
    },
    {
        .code = "MP",
        .title = "拦住表情包",
        .friendIcon = "smiling-face-with-sunglasses",
        .palette = Palette::blueberry,
        .dappid = "zidaVido",
        .scenes = {"ZidaVidoMain"},
        .farm = {.order = 36, .target = 8},
        .screens = {.homeReloads = false, .map = false},
    },
};

}  // namespace Tovani::Game::Rows
