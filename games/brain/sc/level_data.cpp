/*
 * Turns levels into text and back. A level is one JSON object closed by a semicolon: written()
 * makes such a piece, pieces() cuts a text into them, and LoadLevelData() looks through them for a
 * number and checks the clocks before it hands the level out. shipped() cuts up the asset on its
 * first call and keeps the result.
 */
#include "games/brain/sc/level_data.h"

#include "engine/assets/assets.h"
#include "platform/kit/round_shape.h"

namespace Tovani::Game::Brain::SC {

using engine::Json;

// The keys have to stay the same as those LoadLevelData() reads, odd spelling included.
std::string LevelData::written() const {
    const auto pair = [](Vec2 v) { return Json::Object{{"x", thousandths(v.x)}, {"y", thousandths(v.y)}}; };
    Json clocks;
    for (const ClockData& clock : listClockData)
        clocks.add(Json::Object{{"isShootingClock", clock.isShootingClock},
                                {"clockType", static_cast<int>(clock.clockType)},
                                {"arrowRoratingDirection", static_cast<int>(clock.arrowRoratingDirection)},
                                {"arrowRotatingSpeed", clock.arrowRotatingSpeed},
                                {"position", pair(clock.position)},
                                {"scale", pair(clock.scale)}});
    return Json(Json::Object{{"levelNumber", levelNumber}, {"getStarTime", getStarTime}, {"listClockData", clocks}})
               .toText() +
           ";";
}

std::vector<std::string> LevelManager::pieces(std::string_view text) {
    std::vector<std::string> found;
    // What follows the last semicolon is dropped: "1;2;3" gives 1 and 2.
    for (std::size_t end; (end = text.find(';')) != text.npos; text.remove_prefix(end + 1))
        found.emplace_back(text.substr(0, end));
    return found;
}

std::optional<LevelData> LevelManager::LoadLevelData(int levelNumber, const std::vector<std::string>& data) {
    const auto pair = [](const Json& v) { return Vec2{v["x"].toFloat(), v["y"].toFloat()}; };
    for (const std::string& piece : data) {
        // A piece that doesn't parse counts as an empty value instead of ending the search.
        const Json node = Json::parse(piece).value_or(Json{});
        if (node["levelNumber"].toInt() != levelNumber) continue;
        LevelData level{levelNumber, node["getStarTime"].toFloat()};
        for (const Json& clock : node["listClockData"].items()) {
            // A type outside 0 to 5 is read as NORMAL, so the cast can't make one that the enum
            // lacks.
            const int type = clock["clockType"].toInt();
            level.listClockData.push_back(
                {clock["isShootingClock"].toBool(), static_cast<ClockType>(type < 0 || type > 5 ? 0 : type),
                 static_cast<ArrowRotatingDirection>(clock["arrowRoratingDirection"].toInt() != 0),
                 clock["arrowRotatingSpeed"].toFloat(), pair(clock["position"]), pair(clock["scale"])});
        }
        const auto& clocks = level.listClockData;
        // A level needs one shooter and at least one target. The first piece with the right number
        // decides; a later one isn't tried.
        if (clocks.size() < 2 || std::ranges::count(clocks, true, &ClockData::isShootingClock) != 1) return {};
        return level;
    }
    return {};
}

const std::vector<std::string>& LevelManager::shipped() {
    static const auto data = pieces(engine::readTextAsset("LevelsData").value_or(""));
    return data;
}

}  // namespace Tovani::Game::Brain::SC
