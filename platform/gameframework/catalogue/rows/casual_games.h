/*
 * Describes five games whose rows go beyond the basic members to configure stored fields,
 * registration, game-over reporting, challenges and screens. The parts of a row are linked by
 * field names held as plain strings: DuvorOdova's farm.value is unlocked_plane, which also appears
 * in its record.fields and gameOver.fields. ZezezuRedeva likewise uses best_level for the farm and
 * level for the challenge. The compiler cannot check these links, so a renamed field has to be
 * changed in each group of the row that mentions it. Groups a row omits, such as record for
 * match30, keep the GameSpec defaults.
 */
#pragma once

#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// C++ does not allow designated and positional initializers in the same braces. Fields needing
// just a name or a type are therefore positional, as in speed with FieldType::real, while those
// setting initial or keep name every member. Initial values are strings even for numbers, so coin
// starts from the text 5000. The record and game-over lists are not mirror images: list_prices,
// list_planes_price and current_level are in record only. In VuzeZudiro's bests, the level entry
// gives two names, so its third member takes the default. Keep the {0} slot in ZezezuRedeva's
// panelText.
inline constexpr GameSpec casualGames[] = {
    {
        .code = "DuvorOdova",
        .title = "飞机制造工厂",
        .friendIcon = "beaver",
        .palette = Palette::lemon,
        .dappid = "DuvorOdova",
        .scenes = {"DuvorOdovaMain"},
        .farm = {.order = 83, .target = 12, .value = "unlocked_plane"},
        .record = {
            .fields = {
                {.name = "num_places", .initial = "4", .keep = Keep::larger}, {"curr_plane_index"},
                {.name = "unlocked_plane", .initial = "1", .keep = Keep::larger},
                {.name = "num_slot", .initial = "2", .keep = Keep::larger}, {"buyed_plane"},
                {.name = "player_level", .initial = "1", .keep = Keep::answeredFromInitial},
                {.name = "pass_level_point", .initial = "10", .keep = Keep::answeredFromInitial},
                {"e_point"},
                {.name = "unlocked_airline", .initial = "1", .keep = Keep::answeredFromInitial},
                {.name = "coin", .type = FieldType::real, .initial = "5000", .keep = Keep::larger},
                {"speed", FieldType::real}, {"ruby", FieldType::real},
                {"total_coin", FieldType::real}, {"total_speed", FieldType::real},
                {"total_ruby", FieldType::real},
                {.name = "saveObj", .type = FieldType::table, .initial = "null"},
                {"list_planes", FieldType::text}, {"list_prices", FieldType::text},
                {"list_planes_price", FieldType::table},
            },
        },
        .registration = {.checkHours = 0, .checkedAt = Place::playButton, .beforeWallet = false},
        .gameOver = {
            .plays = {.atStart = 1, .atReplay = 1, .atEnd = 0},
            .reportsAlways = true,
            .fields = {
                {"num_places"}, {"curr_plane_index"}, {"unlocked_plane"}, {"num_slot"},
                {"buyed_plane"}, {"player_level"}, {"pass_level_point"}, {"e_point"},
                {"unlocked_airline"}, {"coin", FieldType::real}, {"speed", FieldType::real},
                {"ruby", FieldType::real}, {"total_coin", FieldType::real},
                {"total_speed", FieldType::real}, {"total_ruby", FieldType::real},
                {"saveObj", FieldType::table}, {"list_planes", FieldType::text},
            },
            .leftZero = {"score", "best_score", "pre_best_score"},
            .rewardBox = false,
        },
        .challenge = {.mode = ChallengeMode::offered},
        .screens = {.clockWaits = true, .field = PlayField::hidden},
    },
    {
        .code = "match30",
        .title = "放置三消",
        .friendIcon = "panda",
        .palette = Palette::avocado,
        .dappid = "match30",
        .scenes = {"Match30Main"},
        .farm = {.order = 37, .target = 20},
        .registration = {.checkHours = 0, .score = Keep::local},
        .gameOver = {.copiesDot = true},
        .screens = {.replaysInPlace = true},
    },
    {
        .code = "Duroz100",
        .title = "坚果藏哪儿",
        .friendIcon = "chipmunk",
        .palette = Palette::apple,
        .dappid = "Duroz100",
        .scenes = {"Duroz100Main"},
        .farm = {.order = 46, .target = 5},
        .record = {.fields = {{"gain_glove", FieldType::decimal}}},
        .registration = {.checkHours = 0, .score = Keep::local},
        .gameOver = {
            .fields = {{"gain_glove", FieldType::decimal, notFilled}},
            .marksChallenge = false,
            .copiesDot = true,
        },
        .screens = {.replaysInPlace = true},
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
        .record = {.fields = {{"win_count"}, {"level"}, {"best_level"}, {"pre_best_level"}}},
        .registration = {.checkHours = 0},
        .gameOver = {
            .bests = {{"score", "best_score", "pre_best_score"}, {"level", "best_level"}},
            .fields = {{"win_count"}, {"level"}, {"best_level"}, {"pre_best_level"}},
            .copiesDot = true,
        },
    },
    {
        .code = "ZezezuRedeva",
        .title = "长颈鹿归位",
        .friendIcon = "giraffe",
        .palette = Palette::tangerine,
        .dappid = "numpzl",
        .serverName = "ZezezuRedeva",
        .scenes = {"NumpzlMain"},
        .farm = {.order = 55, .target = 2, .value = "best_level"},
        .record = {
            .fields = {
                {"level"}, {"best_level"}, {"pre_best_level"},
                {.name = "current_level", .keep = Keep::local},
            },
        },
        .registration = {.checkHours = 0},
        .gameOver = {
            .bests = {{"level", "best_level", "pre_best_level"}},
            .signature = {{"ucode"}, {"mobile"}, {"dappid"}, {"level"}},
            .fields = {{"level"}, {"best_level"}, {"pre_best_level"}},
            .leftZero = {"score", "best_score", "pre_best_score"},
        },
        .challenge = {.value = "level"},
        .screens = {
            .field = PlayField::hidden,
            .panelText = "第{0}关",
            .pause = PauseMode::timeGoesOn,
        },
    },
};

}  // namespace Tovani::Game::Rows
