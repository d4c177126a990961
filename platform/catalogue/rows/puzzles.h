/*
 * Describes five puzzles as constant GameSpec rows that differ mainly in what counts as a best
 * result. MemoryPuzzle and MineSweeper rank by time, so they set lowerIsBetter and show the value
 * in seconds. BlockPuzzle and DiamondClassic choose a best by play mode, and SlidingPuzzle states
 * no bests and no total. MemoryPuzzle, SlidingPuzzle and DiamondClassic are level games on the
 * platform API; the other two keep the default form and API. Field names are the only link between
 * a row's record, bests and gameOver lists, so a misspelt one still compiles.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// BlockPuzzle's first best has no condition and the rest depend on playMode: a score of 500 with
// playMode 2 is set against both best_score and bestBombScore. DiamondClassic has no such common
// entry, so play_mode 0 compares score and play_mode 1, its initial value, compares level.
// MineSweeper has a best for playMode 2 alone. Its pre_best_play_Time has a capital T in every
// list, and correcting one spelling would cut the link. Its farm target is negative on a value
// where lower is better, so keep the sign when changing it. The mode field is playMode in two rows
// but play_mode in DiamondClassic.
inline constexpr GameSpec puzzles[] = {
    {
        .code = "MemoryPuzzle",
        .title = "翻翻看",
        .help = {
            "点一下木牌，把它翻过来",
            "接连翻开两张一样的，它们就飞走",
            "全部配对就过关，越快越好",
        },
        .friendIcon = "see-no-evil-monkey",
        .palette = Palette::coconut,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "MemoryPuzzle",
        .scenes = {"MemoryPuzzleMain"},
        .units = {{"time", Unit::seconds}},
        .farm = {.order = 12, .target = 4, .value = "level"},
        .record = {
            .fields = {
                {"pre_best_time", FieldType::real}, {"best_time", FieldType::real},
                {.name = "time", .type = FieldType::real, .keep = Keep::local},
            },
        },
        .registration = {.signature = {{"acode"}, {"mobile"}}, .level = Keep::larger},
        .gameOver = {
            .bests = {{"time", "best_time", "pre_best_time"}},
            .lowerIsBetter = true,
            .completion = {.total = Total::none},
            .plays = {.atStart = 1, .atReplay = 1},
            .signature = {
                {"ucode"}, {"dappid"}, {.name = "time", .decimals = 4},
                {.name = "best_time", .decimals = 4}, {.name = "pre_best_time", .decimals = 4},
            },
            .fields = {
                {"pre_best_time", FieldType::real}, {"best_time", FieldType::real},
                {"time", FieldType::real},
            },
            .leftZero = {"level", "best_level", "pre_best_level", "total_completed", "completed"},
            .authorized = false,
            .copiesCashVoucher = false,
        },
        .screens = {
            .map = false,
        },
    },
    {
        .code = "BlockPuzzle",
        .title = "方块拼图",
        .help = {
            "把下面的积木拖到地毯上",
            "填满一整条，它就收进玩具箱",
            "三块积木都放不下时，游戏结束",
        },
        .friendIcon = "teddy-bear",
        .palette = Palette::cherry,
        .dappid = "blockPuzzle",
        .scenes = {"BlockPuzzleMain"},
        .farm = {.order = 18, .target = 2300},
        .record = {
            .fields = {
                {"totalScore"}, {"currentScore"}, {"currentMode"},
                {"suggestedObject1", FieldType::text}, {"suggestedObject2", FieldType::text},
                {"suggestedObject3", FieldType::text}, {"playMode"}, {"bestClassicScore"},
                {"bestPlusScore"}, {"bestBombScore"}, {"bestHexaScore"}, {"bestTimerScore"},
                {"preBestClassicScore"}, {"preBestPlusScore"}, {"preBestBombScore"},
                {"preBestHexaScore"}, {"preBestTimerScore"}, {"earning", FieldType::real},
                {"timerValue", FieldType::real}, {"lastMoveData", FieldType::text},
                {"currentMoveData", FieldType::text},
            },
        },
        .gameOver = {
            .bests = {
                {"score", "best_score", "pre_best_score"},
                {"score", "bestClassicScore", "preBestClassicScore", {"playMode", "0"}},
                {"score", "bestPlusScore", "preBestPlusScore", {"playMode", "1"}},
                {"score", "bestBombScore", "preBestBombScore", {"playMode", "2"}},
                {"score", "bestHexaScore", "preBestHexaScore", {"playMode", "3"}},
                {"score", "bestTimerScore", "preBestTimerScore", {"playMode", "4"}},
            },
            .plays = {.atReplay = 1},
            .reportsAlways = true,
            .fields = {
                {"playMode"}, {"bestClassicScore"}, {"bestPlusScore"}, {"bestBombScore"},
                {"bestHexaScore"}, {"bestTimerScore"}, {"preBestClassicScore"},
                {"preBestPlusScore"}, {"preBestBombScore"}, {"preBestHexaScore"},
                {"preBestTimerScore"},
            },
        },
        .ranks = {.board = "BlockPuzzle", .byMode = true},
        .screens = {.map = false},
    },
    {
        .code = "SlidingPuzzle",
        .title = "拼图游戏",
        .help = {
            "点一下空格旁边的瓷砖，它就滑过去",
            "先拼好最上面一行，再拼左边一列",
            "照着小图把数字排好，就过关",
        },
        .friendIcon = "duck",
        .palette = Palette::lemon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "SlidingPuzzle",
        .scenes = {"SlidingPuzzleMain"},
        .farm = {.order = 28, .target = 1, .value = "level"},
        .registration = {.level = Keep::local},
        .gameOver = {
            .completion = {.total = Total::none},
            .plays = {.atStart = 1, .atReplay = 1},
            .leftZero = {"completed", "total_completed"},
            .authorized = false,
            .copiesCashVoucher = false,
        },
        .screens = {.map = false, .showsScore = false},
    },
    {
        .code = "DiamondClassic",
        .title = "宝石消消乐",
        .help = {
            "交换相邻的宝石，三颗同色连成一线就消除",
            "闯关：限时消掉所有石板，再把星星送到最底下",
            "连四颗得炸弹，连五颗或拐角得彩虹球",
            "经典：不限时间，无路可走时结束",
        },
        .friendIcon = "unicorn",
        .palette = Palette::grape,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DiamondClassic",
        .scenes = {
            "DiamondClassicHome", "DiamondClassicWorldSelect", "DiamondClassicMapSelect",
            "DiamondClassicMain",
        },
        .playSceneName = "DiamondClassicMain",
        .farm = {.order = 75, .target = 2, .levelTask = true},
        .record = {
            .fields = {
                {"score", FieldType::longInteger}, {"best_score", FieldType::longInteger},
                {"pre_best_score", FieldType::longInteger},
                {.name = "scorebar", .type = FieldType::longInteger, .keep = Keep::local},
                {.name = "play_mode", .initial = "1"},
            },
        },
        .gameOver = {
            .bests = {
                {"score", "best_score", "pre_best_score", {"play_mode", "0"}},
                {"level", "best_level", "pre_best_level", {"play_mode", "1"}},
            },
            .completion = {.completedAt = 297},
            .fields = {
                {.name = "score", .from = notFilled}, {"best_score", FieldType::longInteger},
                {"pre_best_score", FieldType::longInteger}, {"play_mode"},
            },
            .leftZero = {"pre_best_level"},
        },
        .ranks = {.byMode = true},
    },
    {
        .code = "MineSweeper",
        .title = "扫雷经典版",
        .help = {"点开落叶，别踩到下面的刺猬", "数字是周围八格里刺猬的数量", "插旗做记号，翻完空地就赢了"},
        .friendIcon = "hedgehog",
        .palette = Palette::tangerine,
        .dappid = "mineSweeper",
        .scenes = {"MineSweeperMenu", "MineSweeperMain"},
        .playSceneName = "MineSweeperMain",
        .units = {{"play_time", Unit::seconds}},
        .farm = {.order = 87, .target = -240, .value = "best_play_time"},
        .record = {
            .fields = {
                {"play_time", FieldType::real}, {"best_play_time", FieldType::real},
                {"pre_best_play_Time", FieldType::real}, {"bombs"}, {"playMode"},
            },
        },
        .registration = {.checkedAt = Place::homeScene},
        .gameOver = {
            .bests = {{"play_time", "best_play_time", "pre_best_play_Time", {"playMode", "2"}}},
            .lowerIsBetter = true,
            .plays = {.atStart = 1, .atReplay = 1},
            .signature = {
                {"ucode"}, {"mobile"}, {"dappid"}, {"score"}, {"best_score"}, {"pre_best_score"},
                {"play_time"}, {"best_play_time"}, {"pre_best_play_Time"},
            },
            .fields = {
                {"play_time", FieldType::real}, {"best_play_time", FieldType::real},
                {"pre_best_play_Time", FieldType::real}, {"bombs"}, {"playMode"},
            },
            .leftZero = {"score", "best_score", "pre_best_score"},
            .rewardBox = false,
        },
        .challenge = {.value = "play_time"},
        .ranks = {.board = "MineSweeper", .byMode = true},
        .screens = {.asksAt = Place::homeScene, .map = false},
    },
};

}  // namespace Tovani::Game::Rows
