/*
 * Describes seven games as constant data: how each is presented, which values its record holds and
 * what its game over reports. There is no logic here; functions such as rankedValue take one
 * GameSpec and read their answer from it. A row writes down only what it sets itself, and a member
 * left out takes the value GameSpec gives it, so a changed default there also reaches these rows.
 * The parts of a row are tied together by text: a field named in record, in a signature or in
 * gameOver is matched by its spelling, which the compiler does not check.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// Designators must follow the order in which GameSpec declares its members, so a new setting
// cannot go just anywhere in a row. Scene names do not identify a game by themselves: ESD and FN
// both list Main and CharacterSelection, and only their code and dappid tell them apart. CS opens
// with a home scene, so it names its play scene; ESD and FN name none and list Main first. Field
// types belong to the row as well: gold_coins is decimal in the records of LC and FN but keeps the
// default type in ESD. Tower's signature pairs dappId with dappid, which differ only in case.
inline constexpr GameSpec agilityGames[] = {
    {
        .code = "LC",
        .title = "发射器",
        .help = {
            "按住渡渡鸟向后拉，松手弹出",
            "每到一层得 1 分，每 5 分得一枚金币",
            "躲开锯子，别被岩浆追上",
        },
        .friendIcon = "dodo",
        .palette = Palette::apple,
        .dappid = "Launcher",
        .scenes = {"LauncherMain"},
        .farm = {.order = 34, .target = 18},
        .record = {.fields = {{"gold_coins", FieldType::decimal}}},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
        .screens = {.replaysInPlace = true},
    },
    {
        .code = "Tower",
        .title = "盖高塔",
        .help = {
            "点一下屏幕，放下滑动的松饼",
            "伸出去的部分会被切掉",
            "对得越齐越好，落空就结束",
        },
        .friendIcon = "pancakes",
        .palette = Palette::coconut,
        .dappid = "RezirudErerev",
        .scenes = {"RezirudErerevMain"},
        .farm = {.order = 17, .target = 21},
        .record = {
            .fields = {
                {"highestPosition"}, {"perfectScore"},
                {.name = "CurrentLevelIndex", .keep = Keep::larger},
                {.name = "CurrentChallengeIndex", .keep = Keep::local},
            },
        },
        .registration = {.signature = {{"ucode"}, {"dappId", "dappid"}}, .score = Keep::zero},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
    },
    {
        .code = "JP",
        .title = "像素跳跃",
        .help = {
            "按住屏幕蓄力，松手起跳",
            "按得越久，跳得越远",
            "落到下一块积木上得 1 分",
        },
        .friendIcon = "robot",
        .palette = Palette::grape,
        .dappid = "VivoVirev",
        .scenes = {"VivoVirevMain"},
        .farm = {.order = 48, .target = 16},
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
        .help = {
            "点一下屏幕，水母就向上游",
            "只能穿过和自己同色的珊瑚珠",
            "捡贝壳得分，碰到彩球会变色",
        },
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
        .help = {
            "表情包自己往下跳，点一下换方向",
            "别掉进洞里，也别撞上松树",
            "弹簧一次跳两格，金方块能补洞",
        },
        .friendIcon = "zany-face",
        .palette = Palette::apple,
        .dappid = "ZezodOdezIziVovo",
        .scenes = {"ZezodOdezIziVovoMain"},
        .farm = {.order = 29, .target = 120},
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
        .help = {
            "点一下，所有云朵一起倒向另一边",
            "让表情包滚到下一朵云上",
            "别掉下去，金币能换新表情",
        },
        .friendIcon = "star-struck",
        .palette = Palette::cherry,
        .dappid = "vezodAzazeveZive",
        .scenes = {"Main", "CharacterSelection"},
        .farm = {.order = 33, .target = 45},
        .record = {.fields = {{"gold_coins"}}},
        .registration = {.score = Keep::zero},
        .gameOver = {.sendsDappid = false, .copiesDot = true},
        .screens = {.start = SceneStart::alwaysStartPanel, .panelDelay = 1, .map = false},
    },
    {
        .code = "FN",
        .title = "忍者救美女",
        .help = {
            "点左边跳，在空中还能再跳一次",
            "点右边挥刀，稻草人一个也别放过",
            "美女不能砍也不能撞，要跳过去",
        },
        .friendIcon = "raccoon",
        .palette = Palette::avocado,
        .dappid = "zovavAzude",
        .scenes = {"Main", "CharacterSelection"},
        .farm = {.order = 69, .target = 5},
        .record = {
            .fields = {{"gold_coins", FieldType::decimal}, {"gold_coins_temp", FieldType::decimal}},
        },
        .registration = {.score = Keep::zero},
        .gameOver = {.fields = {{"gold_coins"}}, .sendsDappid = false, .copiesDot = true},
        .screens = {.panelDelay = 1, .map = false},
    },
};

}  // namespace Tovani::Game::Rows
