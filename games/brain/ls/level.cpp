/*
 * Turns a level into JSON text and back, using the same keys both ways. Reading gives no level
 * when the size, an angle or the number of goals is out of bounds, so callers have to check the
 * result.
 */
#include "games/brain/ls/level.h"

#include "engine/data/json.h"

namespace Tovani::Game::Brain::LS {

using engine::Json;

std::optional<RudirDataModule> RudirDataModule::read(std::string_view text) {
    const Json json = Json::parse(text).value_or(Json{});
    RudirDataModule level{json["skinID"].toInt(), {}, json["w"].toInt(), json["h"].toInt()};
    if (std::min(level.w, level.h) < 1 || std::max(level.w, level.h) > 100) return {};
    for (const Json& goal : json["goals"].items()) {
        const int type = goal["type"].toInt(), direction = goal["direction"].toInt(),
                  init = goal["initDirection"].toInt();
        // Only 0, 90, 180 and 270 pass, since openingsOf works in whole quarter turns. An unknown
        // type, by contrast, becomes an empty cell instead of failing the level.
        for (int angle : {direction, init})
            if (angle < 0 || angle > 270 || angle % 90) return {};
        level.goals.push_back({type < 0 || type > Point_4 ? Noone : static_cast<LoopBlockType>(type), direction, init});
    }
    // goal() computes its place from w and h without a check, so the list must fill the board
    // exactly.
    return std::ssize(level.goals) == level.w * level.h ? std::optional(level) : std::nullopt;
}

std::string RudirDataModule::text() const {
    Json::List list;
    for (const auto& goal : goals)
        list.push_back(Json::Object{{"type", static_cast<int>(goal.type)},
                                    {"direction", goal.direction},
                                    {"initDirection", goal.initDirection}});
    return Json(Json::Object{{"skinID", skinID}, {"goals", list}, {"w", w}, {"h", h}}).toText();
}

}  // namespace Tovani::Game::Brain::LS
