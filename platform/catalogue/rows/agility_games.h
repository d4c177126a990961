#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

inline constexpr GameSpec agilityGames[] = {
    {
        .code = "LC",
        .title = "发射器",
        .friendIcon = "dodo",
        .palette = Palette::apple,
        .dappid = "Launcher",
        .scenes = {"LauncherMain"},
        .farm = {.order = 34, .target = 5},
        .record = {.fields = {{"gold_coins", FieldType::decimal}}},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
        .screens = {.replaysInPlace = true},
    },
    {
        .code = "Tower",
        .title = "盖高塔",
        .friendIcon = "pancakes",
        .palette = Palette::coconut,
        .dappid = "RezirudErerev",
        .scenes = {"RezirudErerevMain"},
        .farm = {.order = 17, .target = 8},
        .record = {
            .fields = {
                {"highestPosition"}, {"perfectScore"}, {"CurrentLevelIndex"},
                {"CurrentChallengeIndex"},
            },
        },
        .registration = {.signature = {{"ucode"}, {"dappId", "dappid"}}, .score = Keep::zero},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
    },
    {
        .code = "JP",
        .title = "像素跳跃",
        .friendIcon = "robot",
        .palette = Palette::grape,
        .dappid = "VivoVirev",
        .scenes = {"VivoVirevMain"},
        .farm = {.order = 48, .target = 8},
        .record = {.fields = {{"diamond"}}},
        .registration = {.signature = {{"acode"}, {"dappid"}}},
        .gameOver = {
            .plays = {.atStart = 1, .atReplay = 1},
            .fields = {{"diamond"}},
            .copiesDot = true,
        },
    },
    {
        .code = "CS",
        .title = "水母穿彩环",
        .friendIcon = "jellyfish",
        .palette = Palette::avocado,
        .dappid = "vedezOvader",
        .scenes = {"VedezOvaderHome", "VedezOvaderMain"},
        .playSceneName = "VedezOvaderMain",
        .farm = {.order = 72, .target = 6},
        .registration = {.score = Keep::zero},
        .gameOver = {.copiesDot = true},
        .screens = {.asksAt = Place::bothScenes},
    },
    {
        .code = "VUZ",
        .title = "表情包滚下山",
        .friendIcon = "zany-face",
        .palette = Palette::apple,
        .dappid = "ZezodOdezIziVovo",
        .scenes = {"ZezodOdezIziVovoMain"},
        .farm = {.order = 29, .target = 10},
        .registration = {.score = Keep::zero},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
        .screens = {
            .start = SceneStart::alwaysStartPanel,
            .panelDelay = 1,
            .map = false,
        },
    },
    {
        .code = "ESD",
        .title = "滚动的表情包",
        .friendIcon = "star-struck",
        .palette = Palette::cherry,
        .dappid = "vezodAzazeveZive",
        .scenes = {"Main", "CharacterSelection"},
        .farm = {.order = 33, .target = 8},
        .record = {.fields = {{"gold_coins"}}},
        .registration = {.score = Keep::zero},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
        .screens = {.start = SceneStart::alwaysStartPanel, .panelDelay = 1, .map = false},
    },
    {
        .code = "FN",
        .title = "忍者救美女",
        .friendIcon = "raccoon",
        .palette = Palette::avocado,
        .dappid = "zovavAzude",
        .scenes = {"Main", "CharacterSelection"},
        .farm = {.order = 69, .target = 10},
        .record = {
            .fields = {{"gold_coins", FieldType::decimal}, {"gold_coins_temp", FieldType::decimal}},
        },
        .registration = {.score = Keep::zero},
        .gameOver = {.fields = {{"gold_coins"}}, .sendsDappid = false, .copiesDot = true},
        .screens = {.panelDelay = 1, .map = false},
    },
};

}  // namespace Tovani::Game::Rows
