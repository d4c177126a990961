/*
 * Describes five block and action games as constant data, from Hexagon, which sets little beyond
 * its presentation and farm entry, to TBP, which carries two modes and a long record. TBP,
 * Tetromino and Snake put both the registration check and the asking on the home scene, through
 * checkedAt and asksAt, so moving one without the other splits the two steps between scenes. JH is
 * ranked by level instead of score, and that choice runs through its bests, farm value, challenge
 * value and zeroed score fields. Names in record and gameOver are plain text and have to agree
 * exactly.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The conditions in TBP's bests are not exclusive: game_mode "0" matches both score and line, so a
// reader that stopped at the first match would miss best_line, while "1" matches only level.
// Reported names can differ from stored ones, as levelGoal is taken from level_goal and JH's
// bestLevel from best_level. TBP's total and Tetromino's gain_glove have notFilled as their source
// although the record has fields of those names, so pointing them at the record would change the
// report. Some of TBP's scenes begin with Tetromino, which is also another row's code, so scenes
// must be matched by full name.
inline constexpr GameSpec blockAndActionGames[] = {
    {
        .code = "TBP",
        .title = "新落下方块",
        .help = {
            "左右拖动方块，点一下旋转，向下一甩落到底",
            "填满一整行就消除得分",
            "方块堆到顶就结束",
        },
        .friendIcon = "sauropod",
        .palette = Palette::strawberry,
        .dappid = "vivaveVavidOdadid",
        .scenes = {
            "VivaveVavidOdadidHome", "VivaveVavidOdadidSelectLevel", "VivaveVavidOdadidMain",
            "TetrominoLevelHome", "TetrominoSelectLevel", "TetrominoLevelMain",
        },
        .playSceneName = "VivaveVavidOdadidMain",
        .farm = {.order = 10, .target = 8},
        .record = {
            .fields = {
                {.name = "level", .initial = "1"}, {"best_level"}, {"pre_best_level"},
                {"current_level"}, {"game_mode"}, {.name = "difficulty", .initial = "1"}, {"goal"},
                {"level_goal"}, {"best_line"}, {"line"}, {"pre_best_line"}, {"total_completed"},
                {"total"}, {"star"}, {"pass_time", FieldType::real},
                {"total_time", FieldType::real}, {"remain_time", FieldType::real},
                {"completed", FieldType::boolean},
            },
        },
        .registration = {.checkedAt = Place::homeScene},
        .gameOver = {
            .bests = {
                {"score", "best_score", "pre_best_score", {"game_mode", "0"}},
                {.value = "line", .best = "best_line", .previous = "pre_best_line",
                 .when = {"game_mode", "0"}, .marks = false},
                {"level", "best_level", "pre_best_level", {"game_mode", "1"}},
            },
            .plays = {.atStart = 1, .atReplay = 1},
            .signature = {{"acode"}, {"mobile"}},
            .fields = {
                {"level"}, {"best_level"}, {"pre_best_level"}, {"game_mode"}, {"difficulty"},
                {"goal"}, {.name = "levelGoal", .from = "level_goal"}, {"best_line"}, {"line"},
                {"pre_best_line"}, {"total_completed"}, {.name = "total", .from = notFilled},
                {"completed", FieldType::boolean},
            },
            .marksChallenge = false,
        },
        .challenge = {.mode = ChallengeMode::none},
        .screens = {
            .asksAt = Place::homeScene,
            .panelDelay = 0.7f,
            .map = false,
            .pause = PauseMode::runState,
        },
    },
    {
        .code = "Tetromino",
        .title = "拯救tovtov猫",
        .help = {
            "把下面的方块拖进格子",
            "填满一整行就消除，水位跟着下降",
            "别让水淹没小猫，也别让方块没处放",
        },
        .friendIcon = "black-cat",
        .palette = Palette::blueberry,
        .dappid = "Tetromino",
        .scenes = {"TetrominoHome", "TetrominoMain"},
        .playSceneName = "TetrominoMain",
        .farm = {.order = 6, .target = 50},
        .record = {.fields = {{"gain_glove", FieldType::decimal}}},
        .registration = {
            .checkHours = 0,
            .checkedAt = Place::homeScene,
            .tellsFailure = true,
        },
        .gameOver = {.fields = {{"gain_glove", FieldType::decimal, notFilled}}},
        .screens = {
            .asksAt = Place::homeScene,
            .map = false,
            .pause = PauseMode::runState,
        },
        .shop = {.negativeAmounts = true},
    },
    {
        .code = "JH",
        .title = "环塔落球",
        .help = {
            "按住屏幕左边或右边，转动高塔",
            "让小球穿过缺口，一直落到塔底",
            "避开危险的格子，别让时间用完",
        },
        .friendIcon = "full-moon-face",
        .palette = Palette::cherry,
        .dappid = "DerivAdezo",
        .scenes = {"DerivAdezoMain"},
        .farm = {.order = 3, .target = 5, .value = "best_level"},
        .record = {
            .fields = {
                {"diamond"}, {.name = "level", .keep = Keep::local}, {"best_level"},
                {"pre_best_level"}, {.name = "max_passed_level", .keep = Keep::larger},
            },
        },
        .gameOver = {
            .bests = {{"level", "best_level", "pre_best_level"}},
            .fields = {
                {"level"}, {.name = "bestLevel", .from = "best_level"},
                {.name = "preBestLevel", .from = "pre_best_level"}, {"diamond"},
            },
            .leftZero = {"score", "best_score", "pre_best_score"},
        },
        .challenge = {.value = "level"},
    },
    {
        .code = "Snake",
        .title = "豆豆历险记",
        .help = {
            "按住屏幕左右拖动，带毛毛虫往上爬",
            "吃豆豆变长，撞花盆得分但会变短",
            "花盆上的数字比身子长就绕开",
        },
        .friendIcon = "bug",
        .palette = Palette::apple,
        .dappid = "Snake",
        .scenes = {"SnakeHome", "SnakeMain"},
        .playSceneName = "SnakeMain",
        .farm = {.order = 5, .target = 65},
        .registration = {.checkHours = 0, .checkedAt = Place::homeScene, .tellsFailure = true},
        .screens = {
            .asksAt = Place::homeScene,
            .map = false,
        },
    },
    {
        .code = "Hexagon",
        .title = "六边形方块",
        .help = {
            "点一下蜡块，它就会消失，每块都得分",
            "让六边形稳稳地往下落",
            "六边形滚出塔外就结束",
        },
        .friendIcon = "honeybee",
        .palette = Palette::lemon,
        .dappid = "VerOduzavu",
        .scenes = {"VerOduzavuMain"},
        .farm = {.order = 1, .target = 45},
    },
};

}  // namespace Tovani::Game::Rows
