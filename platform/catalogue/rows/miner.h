/*
 * Describes one game, Miner, as a constant GameSpec row built around level and level_score instead
 * of the plain score. The record holds the position, health and level data of a run beside those
 * two values and their bests, and gameOver picks from the same names what it reports.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The two bests differ in shape: level has best_level and pre_best_level, while level_score has no
// previous value, so its third slot is simply left off. In gameOver, gain_gold takes its value
// from the record's gold, named in the third slot, so renaming gold breaks that link without a
// compile error. The plain score and its two bests are listed in leftZero. The row has no farm
// entry and therefore keeps the defaults there.
inline constexpr GameSpec miner[] = {
    {
        .code = "Miner",
        .title = "矿洞探险",
        .help = {"点小狗的上下左右来挖，同色的一起碎", "左右滑动走路，躲开发抖的石头", "每挖一下耗 1 点能量，被砸耗 10 点", "捡到的宝石是道具，挖到底就过关"},
        .friendIcon = "dog-face",
        .palette = Palette::avocado,
        .api = Api::platform,
        .dappid = "miner",
        .scenes = {"MinerHome", "MinerMain"},
        .playSceneName = "MinerMain",
        .record = {
            .fields = {
                {"level"}, {"best_level"}, {"pre_best_level"}, {"level_score"},
                {"best_level_score"}, {"X"}, {"Y"}, {"health"}, {"level_data", FieldType::text},
                {"backpack_type"}, {"gold"}, {.name = "_blows", .keep = Keep::local},
            },
        },
        .registration = {.checkHours = 0, .checkedAt = Place::homeScene, .play = Keep::counted},
        .gameOver = {
            .bests = {
                {"level", "best_level", "pre_best_level"},
                {"level_score", "best_level_score"},
            },
            .reportsAlways = true,
            .signature = {{"ucode"}, {"level"}},
            .fields = {
                {"gain_gold", FieldType::decimal, "gold"}, {"level"}, {"best_level"},
                {"pre_best_level"}, {"level_score"}, {"best_level_score"}, {"X"}, {"Y"},
                {"device_type", FieldType::text, notFilled},
                {.name = "game_over", .from = notFilled},
            },
            .leftZero = {"score", "best_score", "pre_best_score"},
            .authorized = false,
            .rewardBox = false,
        },
        .challenge = {.mode = ChallengeMode::none},
        .screens = {.map = false},
    },
};

}  // namespace Tovani::Game::Rows
