/*
 * Describes five level-based puzzles as constant data. Each row sets Form::level, Api::platform
 * and farm.levelTask together, so a new puzzle of this kind needs all three. Progress is then
 * spelled out in gameOver: bests pairs a value with the field that keeps its best, completion says
 * when the whole game counts as completed, and fields lists what is reported. Those entries refer
 * to names such as current_level or hint, some of them declared in the same row's record, so
 * renaming a field means following it through record, gameOver and shop.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// SC chooses its best by _game_mode: with "1", score goes with best_score and pre_best_score; with
// "0", level goes with best_level. SM and MS map in opposite directions: SM reports level from
// current_level, MS reports current_level from level, and each signature uses the reported name.
// RF has cap and completedAt both at 75; a cap below completedAt would keep a capped count from
// reaching it. WG has no fixed number and uses recordsTotal with a total counted by the game.
// Starting amounts are text, as in "5" for RF's hint, and shop.hints must spell that field's name
// exactly.
inline constexpr GameSpec aimPuzzleGames[] = {
    {
        .code = "RF",
        .title = "反弹球",
        .help = {
            "按住水面放球，拖向要去的方向",
            "一次出手碰到所有玻璃浮球就过关",
            "礁石只反弹，碰到边缘就重来",
        },
        .friendIcon = "dolphin",
        .palette = Palette::tangerine,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "Durizav",
        .scenes = {"DurizavHome", "DurizavSelectLevel", "DurizavMain"},
        .playSceneName = "DurizavMain",
        .farm = {.order = 61, .target = 7, .levelTask = true},
        .record = {.fields = {{.name = "hint", .initial = "5"}}},
        .registration = {.checkHours = 0, .level = Keep::local},
        .gameOver = {
            .bests = {{"level", "best_level"}},
            .completion = {.offset = 1, .cap = 75, .completedAt = 75},
            .leftZero = {"pre_best_level"},
            .copiesDot = true,
        },
        .screens = {.panelDelay = 1},
        .shop = {.hints = "hint", .negativeAmounts = true},
    },
    {
        .code = "SC",
        .title = "指针英雄",
        .help = {
            "指针对准别的闹钟时点一下",
            "打中的闹钟接着发射，全打完就过关",
            "越快星星越多，打空就失败",
        },
        .friendIcon = "bell",
        .palette = Palette::strawberry,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "VozaveZidovi",
        .scenes = {"VozaveZidoviHome", "VozaveZidoviSelectLevel", "VozaveZidoviMain"},
        .playSceneName = "VozaveZidoviMain",
        .farm = {.order = 47, .target = 7, .levelTask = true},
        .record = {
            .fields = {
                {"level_star"}, {"score"}, {.name = "best_score", .keep = Keep::larger},
                {"pre_best_score"}, {.name = "current_level", .keep = Keep::local},
                {.name = "_game_mode", .keep = Keep::local},
            },
        },
        .registration = {.level = Keep::local},
        .gameOver = {
            .bests = {
                {"level", "best_level", "pre_best_level", {"_game_mode", "0"}},
                {"score", "best_score", "pre_best_score", {"_game_mode", "1"}},
            },
            .completion = {.completedAt = 100},
            .fields = {{"current_level"}},
            .leftZero = {"pre_best_level"},
        },
        .screens = {.showsScore = false},  // its total is the level reached, so it tells the passed ones itself
    },
    {
        .code = "SM",
        .title = "超级迷宫",
        .help = {"滑动屏幕，带蜥蜴爬到顶上的出口", "步数刚刚好，一步也不能走错", "眼睛能看全图，炸弹能炸开身边的墙"},
        .friendIcon = "lizard",
        .palette = Palette::avocado,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZazavAvev",
        .scenes = {"ZazavAvevHome", "ZazavAvevSelectLevel", "ZazavAvevMain"},
        .playSceneName = "ZazavAvevMain",
        .farm = {.order = 79, .target = 5, .levelTask = true},
        .record = {
            .fields = {
                {.name = "hint", .initial = "3"}, {.name = "bombs", .initial = "3"},
                {.name = "current_level", .keep = Keep::local},
            },
        },
        .registration = {.level = Keep::local},
        .gameOver = {
            .completion = {.completedAt = 255},
            .signature = {{"ucode"}, {"dappid"}, {"hint"}, {"level"}, {"best_level"}},
            .fields = {{.name = "level", .from = "current_level"}, {"hint"}},
            .copiesDot = true,
        },
        .shop = {.hints = "hint", .negativeAmounts = true},
    },
    {
        .code = "MS",
        .title = "投射大师",
        .help = {
            "在虚线框里按住，向后拉再松手",
            "让皮球落进袋鼠的口袋",
            "一次投中得三颗星",
        },
        .friendIcon = "kangaroo",
        .palette = Palette::coconut,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZadezuVoruvozi",
        .scenes = {
            "ZadezuVoruvoziHome", "ZadezuVoruvoziSelectLevel", "ZadezuVoruvoziMain",
            "ZadezuVoruvoziMap",
        },
        .playSceneName = "ZadezuVoruvoziMain",
        .farm = {.order = 68, .target = 8, .levelTask = true},
        .record = {
            .fields = {
                {.name = "current_level", .keep = Keep::local}, {"star"},
                {.name = "unLockPack", .initial = "1"},
            },
        },
        .registration = {.level = Keep::local},
        .gameOver = {
            .completion = {.completedAt = 250},
            .signature = {{"ucode"}, {"dappid"}, {"current_level"}, {"best_level"}},
            .fields = {{.name = "current_level", .from = "level"}},
            .copiesDot = true,
        },
    },
    {
        .code = "WG",
        .title = "单词游戏",
        .help = {"划过相邻的字母拼出单词，斜着也行", "找齐所有单词，用光饼干就过关", "剩下的字母连不上时，点重来"},
        .friendIcon = "parrot",
        .palette = Palette::lemon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZuzaZevu",
        .scenes = {"ZuzaZevuMain"},
        .farm = {.order = 32, .target = 4, .levelTask = true},
        .record = {.fields = {{"hint"}}},
        .gameOver = {
            .bests = {{"total_completed", "best_level"}},
            .completion = {.total = Total::countedByGame, .completedAt = Completion::recordsTotal},
            .fields = {{"total"}},
            .leftZero = {"pre_best_level"},
            .copiesCashVoucher = false,
        },
        .screens = {.offersReplay = false},
        .shop = {.hints = "hint", .negativeAmounts = true},
    },
};

}  // namespace Tovani::Game::Rows
