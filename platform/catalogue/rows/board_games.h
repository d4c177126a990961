/*
 * Describes three board games as constant data, each with its own idea of a best result.
 * BlockPuzzle keeps an overall best and one for each of five modes, King uses the default bests,
 * and MineSweeper ranks a time where less is better. That last choice matters outside the table:
 * with lowerIsBetter set, rankedValue takes the field from the first entry of bests() and does not
 * ask farmValue(). The order of bests is therefore part of the data, and an entry put ahead of
 * best_play_time would change what MineSweeper's board ranks.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// BlockPuzzle's first best has no condition and the others depend on playMode: a score of 500 in
// mode "3" concerns best_score and bestHexaScore, while the other four modes' bests are not
// matched. MineSweeper uses the same field name differently, and only its mode "2" counts towards
// best_play_time. Its target is -240 because less is better there, so the sign belongs with
// lowerIsBetter. The odd capital in pre_best_play_Time is repeated in record, bests, signature and
// fields, and correcting one place alone would break the match. King stores type but does not list
// it among its game-over fields.
inline constexpr GameSpec boardGames[] = {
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
        .screens = {.map = false},
    },
    {
        .code = "King",
        .title = "悄悄夺王冠",
        .help = {"按住屏幕，悄悄靠近国王", "他一有动静就松手，别被发现", "当上国王后，刺客一迈步就点屏幕回头"},
        .friendIcon = "crown",
        .palette = Palette::grape,
        .api = Api::platform,
        .dappid = "Usurper",
        .scenes = {"KingHome", "KingMain"},
        .playSceneName = "KingMain",
        .farm = {.order = 90, .target = 1},
        .record = {
            .fields = {
                {"heart"}, {.name = "type", .keep = Keep::local}, {"name", FieldType::text},
                {"gem_value", FieldType::real}, {"day"}, {"day_play"},
            },
            .createdLongAgo = true,
        },
        .registration = {.checkHours = 0, .score = Keep::local},
        .gameOver = {
            .fields = {
                {"heart"}, {"name", FieldType::text},
                {"gem_value", FieldType::real}, {"day"}, {"day_play"},
            },
            .copiesDot = true,
        },
        .screens = {
            .asksAt = Place::bothScenes,
            .panelDelay = 1,
        },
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
        .screens = {.asksAt = Place::homeScene, .map = false},
    },
};

}  // namespace Tovani::Game::Rows
