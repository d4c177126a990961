/*
 * Describes four line and pipe puzzles as constant GameSpec rows, all of them level games on the
 * platform API with levelTask on. Each has three scenes, the last being the play scene. CF, CN and
 * CP split progress into several bests, chosen by difficulty, map or current_pack, and take their
 * total from the sum of those bests. OTD has a single best_level and leaves the total to the
 * game's own count. The split rows repeat each best's name in the record, bests, signature and
 * gameOver fields, so those four lists have to be kept in step.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The slots of a best are value, best, previous and a condition made of a field and its text
// value. The empty {} keeps the place of previous; without it the condition would land in the
// wrong slot. With CP's current_pack at 2, level goes with best_pack2_level and the other two
// packs are not matched. Bests of 10, 20 and 5 sum to 35. CN's conditions are "4", "6" and "8",
// not a running index. The shop's hints entry must spell the record field exactly: "hints" in CF,
// "hint" in OTD, both starting at "5".
inline constexpr GameSpec pathPuzzleGames[] = {
    {
        .code = "CF",
        .title = "给你点颜色连连",
        .help = {
            "从一个圆点拖到同色的另一个",
            "线不能交叉，所有颜色都连上就过关",
            "卡住了就点提示",
        },
        .friendIcon = "peacock",
        .palette = Palette::melon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "VidirIzoz",
        .scenes = {"VidirIzozHome", "VidirIzozSelectLevel", "VidirIzozMain"},
        .playSceneName = "VidirIzozMain",
        .farm = {.order = 4, .target = 4, .levelTask = true},
        .record = {
            .fields = {
                {"difficulty"}, {.name = "hints", .initial = "5"},
                {.name = "currentLevel", .keep = Keep::local}, {"best_easy_level"},
                {"best_medium_level"}, {"best_advanced_level"}, {"best_expert_level"},
                {"best_master_level"},
            },
        },
        .registration = {.level = Keep::local},
        .gameOver = {
            .bests = {
                {"level", "best_easy_level", {}, {"difficulty", "0"}, 120},
                {"level", "best_medium_level", {}, {"difficulty", "1"}, 120},
                {"level", "best_advanced_level", {}, {"difficulty", "2"}, 120},
                {"level", "best_expert_level", {}, {"difficulty", "3"}, 120},
                {"level", "best_master_level", {}, {"difficulty", "4"}, 120},
            },
            .completion = {
                .total = Total::sumOfBests,
                .cap = 450,
                .completedAt = 450,
                .isBestLevel = true,
            },
            .signature = {
                {"ucode"}, {"dappid"}, {"best_level"}, {"best_easy_level"}, {"best_medium_level"},
                {"best_advanced_level"}, {"best_expert_level"}, {"best_master_level"},
            },
            .fields = {
                {"best_easy_level"}, {"best_medium_level"}, {"best_advanced_level"},
                {"best_expert_level"}, {"best_master_level"}, {"pre_total_completed"},
            },
            .leftZero = {"pre_best_level"},
            .copiesDot = true,
        },
        .shop = {.hints = "hints"},
    },
    {
        .code = "CN",
        .title = "数字连连看",
        .help = {
            "从 1 号站出发，按顺序拖过每个车站",
            "赶在时间用完前，让铁轨铺满所有格子",
            "走错了就沿着铁轨往回拖",
        },
        .friendIcon = "locomotive",
        .palette = Palette::strawberry,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "RizererIderozo",
        .scenes = {"RizererIderozoMain", "C_N_SelectLevel", "C_N_Main"},
        .playSceneName = "C_N_Main",
        .farm = {.order = 65, .target = 6, .levelTask = true},
        .record = {
            .fields = {
                {"best_easy_level"}, {"best_medium_level"}, {"best_advanced_level"}, {"map"},
            },
        },
        .registration = {.checkedAt = Place::homeScene},
        .gameOver = {
            .bests = {
                {"level", "best_easy_level", {}, {"map", "4"}, 220},
                {"level", "best_medium_level", {}, {"map", "6"}, 220},
                {"level", "best_advanced_level", {}, {"map", "8"}, 220},
            },
            .completion = {
                .total = Total::sumOfBests,
                .cap = 600,
                .completedAt = 600,
                .isBestLevel = true,
            },
            .signature = {
                {"ucode"}, {"dappid"}, {"best_level"}, {"best_easy_level"}, {"best_medium_level"},
                {"best_advanced_level"},
            },
            .fields = {
                {"best_easy_level"}, {"best_medium_level"}, {"best_advanced_level"}, {"map"},
            },
            .leftZero = {"pre_best_level"},
            .copiesDot = true,
        },
        .screens = {.asksAt = Place::homeScene},
    },
    {
        .code = "OTD",
        .title = "一笔画",
        .help = {
            "从一个点出发，沿着线画",
            "每条线只走一次，全部画完就过关",
            "画得越快，星星越多",
        },
        .friendIcon = "snail",
        .palette = Palette::avocado,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZozAdeduVavo",
        .scenes = {"ZozAdeduVavoHome", "ZozAdeduVavoLevelMenu", "ZozAdeduVavoMain"},
        .playSceneName = "ZozAdeduVavoMain",
        .farm = {.order = 8, .target = 5, .levelTask = true},
        .record = {.fields = {{.name = "hint", .initial = "5"}}},
        .registration = {.refreshesUid = false, .level = Keep::local},
        .gameOver = {
            .bests = {{"level", "best_level"}},
            .completion = {.total = Total::countedByGame, .completedAt = 260},
            .plays = {.atStart = 1, .atReplay = 1},
            .leftZero = {"pre_best_level"},
        },
        .shop = {.hints = "hint"},
    },
    {
        .code = "CP",
        .title = "接管子",
        .help = {
            "点一下水管，它就转个方向",
            "把水从阀门引到每一头小鲸鱼",
            "钉住的深色水管转不动",
        },
        .friendIcon = "spouting-whale",
        .palette = Palette::blueberry,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "RizavuvUdire",
        .scenes = {"C_P_Home", "C_P_SelectLevel", "C_P_Main"},
        .playSceneName = "C_P_Main",
        .farm = {.order = 14, .target = 6, .levelTask = true},
        .record = {
            .fields = {
                {"current_level"}, {"current_pack"}, {"best_pack1_level"}, {"best_pack2_level"},
                {"best_pack3_level"}, {.name = "unLockPack", .initial = "1"},
            },
        },
        .registration = {.level = Keep::local},
        .gameOver = {
            .bests = {
                {"level", "best_pack1_level", {}, {"current_pack", "1"}, 50},
                {"level", "best_pack2_level", {}, {"current_pack", "2"}, 50},
                {"level", "best_pack3_level", {}, {"current_pack", "3"}, 200},
            },
            .completion = {.total = Total::sumOfBests, .completedAt = 120, .isBestLevel = true},
            .signature = {
                {"ucode"}, {"dappid"}, {"best_level"}, {"best_pack1_level"}, {"best_pack2_level"},
                {"best_pack3_level"},
            },
            .fields = {
                {"current_level"}, {"current_pack"}, {"best_pack1_level"}, {"best_pack2_level"},
                {"best_pack3_level"},
            },
            .copiesDot = true,
        },
    },
};

}  // namespace Tovani::Game::Rows
