/*
 * Describes five level games as constant data, with heavier records and game-over rules than a
 * plain score needs. A row's parts meet through field names: .record declares the fields, .bests
 * links a value to the best it belongs to under a condition on another field, and .signature and
 * .fields list names again for the game over. A name changed in one list must therefore change in
 * the others of that row. The signature lists are written apart from the field lists and in an
 * order of their own. Each .playSceneName repeats the last entry of .scenes.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The conditions in .bests are matched to worlds or packs by text, and their order is easily
// mistaken: in UB and HP, world "3" belongs to the master best and "4" to the expert best. The
// completion numbers stay below the levels listed: LS has 4 × 50 = 200 with .completedAt 160, HP
// has 4 × 64 = 256 with 240, and UB has 4 × 72 = 288 with .cap 256 and .completedAt 255. HP has no
// play_mode in its record; the game-over field draws it from chosen_world through .from.
inline constexpr GameSpec slidePuzzleGames[] = {
    {
        .code = "URB",
        .title = "滚蛋蛋",
        .help = {
            "把木块滑进空位，石块不能动",
            "木槽接通了，鸡蛋就滚回母鸡身边",
            "少走几步，或沿路收集星星",
        },
        .friendIcon = "chicken",
        .palette = Palette::apple,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "ZorezaZodi",
        .scenes = {
            "ZorezaZodiHome", "ZorezaZodiSelectWorld", "ZorezaZodiSelectLevel", "ZorezaZodiMain",
        },
        .playSceneName = "ZorezaZodiMain",
        .farm = {.order = 24, .target = 8, .levelTask = true},
        .record = {
            .fields = {
                {.name = "current_world", .keep = Keep::local},
                {.name = "current_level", .keep = Keep::local},
                {.name = "current_move", .keep = Keep::local},
                {.name = "best_move", .keep = Keep::local},
                {.name = "current_mode", .type = FieldType::text, .keep = Keep::local},
                {.name = "hint", .keep = Keep::local}, {.name = "stars", .initial = "100"},
                {"best_star_level"}, {"best_classic_level"},
            },
        },
        .registration = {.checkedAt = Place::homeScene},
        .gameOver = {
            .bests = {
                {"level", "best_star_level", {}, {"current_mode", "Star"}},
                {"level", "best_classic_level", {}, {"current_mode", "Classic"}},
            },
            .completion = {.total = Total::countedByGame, .completedAt = 480, .isBestLevel = true},
            .plays = {.atStart = 1, .atReplay = 1},
            .signature = {
                {"ucode"}, {"dappid"}, {"level"}, {"best_level"}, {"best_star_level"},
                {"best_classic_level"}, {"best_expert_level", "hint"}, {"current_mode"},
            },
            .fields = {
                {"best_star_level"}, {"best_classic_level"}, {"hint"}, {"stars"},
                {"current_mode", FieldType::text},
            },
            .leftZero = {"pre_best_level"},
            .copiesCashVoucher = false,
        },
        .shop = {.hints = "hint"},
    },
    {
        .code = "UB",
        .title = "推箱子",
        .help = {
            "箱子只能顺着长边推动",
            "让出路来，把红色小车拖出大门",
            "步数越少，星星越多",
        },
        .friendIcon = "cow-face",
        .palette = Palette::coconut,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DuzadazAze",
        .scenes = {"DuzadazAzeHome", "DuzadazAzeSelectLevel", "DuzadazAzeMain"},
        .playSceneName = "DuzadazAzeMain",
        .farm = {.order = 40, .target = 6, .levelTask = true},
        .record = {
            .fields = {
                {.name = "current_level", .keep = Keep::local},
                {.name = "current_world", .keep = Keep::local}, {"best_beginner_level"},
                {"best_advanced_level"}, {"best_expert_level"}, {"best_master_level"},
            },
        },
        .registration = {.checkedAt = Place::homeScene, .level = Keep::local},
        .gameOver = {
            .bests = {
                {"level", "best_beginner_level", {}, {"current_world", "1"}, 72},
                {"level", "best_advanced_level", {}, {"current_world", "2"}, 72},
                {"level", "best_master_level", {}, {"current_world", "3"}, 72},
                {"level", "best_expert_level", {}, {"current_world", "4"}, 72},
            },
            .completion = {
                .total = Total::sumOfBests,
                .cap = 256,
                .completedAt = 255,
                .isBestLevel = true,
            },
            .plays = {.atStart = 1, .atReplay = 1},
            .signature = {
                {"ucode"}, {"dappid"}, {"level"}, {"best_level"}, {"best_beginner_level"},
                {"best_advanced_level"}, {"best_expert_level"}, {"best_master_level"},
            },
            .fields = {
                {"best_beginner_level"}, {"best_advanced_level"}, {"best_expert_level"},
                {"best_master_level"}, {"pre_total_completed"},
            },
            .copiesCashVoucher = false,
        },
        .screens = {.asksAt = Place::homeScene},
    },
    {
        .code = "LS",
        .title = "闭环",
        .help = {
            "点一下小蛇的身子，它就转个方向",
            "所有断口都接上就过关",
            "卡住了就点提示",
        },
        .friendIcon = "snake",
        .palette = Palette::apple,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "Veriz",
        .gameOverName = "RudirGameOver",
        .scenes = {"ZoverEvur", "VodorOdodidOzadi", "VerizMain"},
        .playSceneName = "VerizMain",
        .farm = {.order = 20, .target = 6, .levelTask = true},
        .record = {
            .fields = {
                {"gold_coins", FieldType::decimal}, {"beginner_best_level"}, {"medium_best_level"},
                {"master_best_level"}, {"expert_best_level"}, {"hint"},
                {.name = "current_level", .keep = Keep::local},
                {.name = "current_pack_name", .type = FieldType::text, .keep = Keep::local},
            },
        },
        .registration = {.level = Keep::local},
        .gameOver = {
            .bests = {
                {"level", "beginner_best_level", {}, {"current_pack_name", "Beginner"}, 50},
                {"level", "medium_best_level", {}, {"current_pack_name", "Medium"}, 50},
                {"level", "master_best_level", {}, {"current_pack_name", "Master"}, 50},
                {"level", "expert_best_level", {}, {"current_pack_name", "Expert"}, 50},
            },
            .completion = {.total = Total::sumOfBests, .completedAt = 160, .isBestLevel = true},
            .plays = {.atStart = 1, .atReplay = 1},
            .signature = {
                {"ucode"}, {"dappid"}, {"current_level"}, {"beginner_best_level"},
                {"medium_best_level"}, {"master_best_level"}, {"expert_best_level"}, {"hint"},
                {"best_level"},
            },
            .fields = {
                {"current_level"}, {"beginner_best_level"}, {"medium_best_level"},
                {"master_best_level"}, {"expert_best_level"}, {"hint"},
                {"current_pack_name", FieldType::text, notFilled},
            },
            .leftZero = {"pre_best_level"},
            .copiesDot = true,
        },
        .shop = {.hints = "hint"},
    },
    {
        .code = "RTB",
        .title = "滚动方块",
        .help = {
            "上下左右滑动，让奶酪翻个身",
            "让整条奶酪立着掉进老鼠洞",
            "伸出瓷砖外面就会掉下去",
        },
        .friendIcon = "mouse-face",
        .palette = Palette::lemon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DudaDidUrivi",
        .serverName = "RuraZurar",
        .scenes = {"DudaDidUriviHome", "DudaDidUriviSelectLevel", "DudaDidUriviMain"},
        .playSceneName = "DudaDidUriviMain",
        .farm = {.order = 52, .target = 8, .levelTask = true},
        .record = {.fields = {{.name = "current_level", .keep = Keep::local}}},
        .registration = {.level = Keep::local},
        .gameOver = {.completion = {.offset = -1}, .leftZero = {"completed", "total_completed"}},
    },
    {
        .code = "HP",
        .title = "六边形迷宫",
        .help = {
            "把下面的玻璃块拖到龟壳上",
            "填满每一个空格就过关",
            "石头上不能放，有的块用不上",
        },
        .friendIcon = "turtle",
        .palette = Palette::melon,
        .form = Form::level,
        .api = Api::platform,
        .dappid = "DuriZezovu",
        .scenes = {"DuriZezovuHome", "DuriZezovuSelectLevel", "DuriZezovuMain"},
        .playSceneName = "DuriZezovuMain",
        .farm = {.order = 43, .target = 6, .levelTask = true},
        .record = {
            .fields = {
                {.name = "chosen_world", .initial = "1", .keep = Keep::local},
                {.name = "current_level", .initial = "1", .keep = Keep::local},
                {"beginner_best_level"}, {"advanced_best_level"}, {"master_best_level"},
                {"expert_best_level"}, {.name = "hint", .keep = Keep::local},
            },
        },
        .registration = {.checkedAt = Place::homeScene, .level = Keep::local},
        .gameOver = {
            .bests = {
                {.value = "level", .best = "beginner_best_level", .when = {"chosen_world", "1"},
                 .levels = 64, .marks = false},
                {.value = "level", .best = "advanced_best_level", .when = {"chosen_world", "2"},
                 .levels = 64, .marks = false},
                {.value = "level", .best = "master_best_level", .when = {"chosen_world", "3"},
                 .levels = 64, .marks = false},
                {.value = "level", .best = "expert_best_level", .when = {"chosen_world", "4"},
                 .levels = 64, .marks = false},
                {"total_completed", "best_level"},
            },
            .completion = {.total = Total::sumOfBests, .completedAt = 240},
            .signature = {
                {"ucode"}, {"dappid"}, {"beginner_best_level"}, {"advanced_best_level"},
                {"expert_best_level"}, {"play_mode"}, {"hint"}, {"master_best_level"},
                {"best_level"},
            },
            .fields = {
                {"beginner_best_level"}, {"advanced_best_level"}, {"expert_best_level"},
                {.name = "play_mode", .from = "chosen_world"}, {"hint"}, {"master_best_level"},
            },
            .leftZero = {"pre_best_level"},
            .copiesDot = true,
        },
        .screens = {.asksAt = Place::homeScene, .replaysInPlace = true},
        .shop = {.hints = "hint"},
    },
};

}  // namespace Tovani::Game::Rows
