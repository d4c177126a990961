/*
 * Describes one game, King, as a single constant GameSpec row in an array, so it can be walked
 * like the larger groups.
 */
#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Rows {

// The gameOver fields repeat heart, name, gem_value, day and day_play from the record with the
// same types, so a rename or type change has to be made in both lists. The record's type field is
// Keep::local and is left out of gameOver. KingMain also appears twice, in scenes and as
// playSceneName, and both strings must stay alike.
inline constexpr GameSpec explore[] = {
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
        .farm = {.order = 90, .target = 1, .fixed = true},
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
};

}  // namespace Tovani::Game::Rows
