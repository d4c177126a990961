/*
 * Turns levels into JSON text and back, and works out the box's parts and each level's camera
 * width. load() fetches the text of a numbered level and hands it to read(), which gives either a
 * whole map or nothing. written() uses the same keys as read(), so a change to one needs the same
 * change in the other. Running state of platforms and paths, such as `index` and `direct`, is not
 * stored.
 */
#include "games/brain/ms/level_map.h"

#include "engine/assets/assets.h"
#include "engine/core/log.h"

namespace Tovani::Game::Brain::MS {

using engine::Json;

float CameraController::fieldOfView(int level) {
    constexpr int wide[] = {19, 54, 55, 69, 70, 71, 74, 75, 76, 111, 112, 154, 171, 212};
    if (level == 13 || level == 16) return 20;
    if (level == 15) return 28;
    return std::ranges::count(wide, level) ? 44 : usualFieldOfView;
}

// At a fixed distance the visible size grows with the tangent of half the angle, not with the
// angle. 44 degrees gives 0.404 / 0.315 = 1.28; 20 degrees gives 0.56, a closer view.
float CameraController::widening(int level) {
    return std::tan(engine::toRadians(fieldOfView(level) / 2)) / std::tan(engine::toRadians(usualFieldOfView / 2));
}

std::array<RoundShape, 3> BoxControl::walls() const {
    const auto part = [this](Vec2 extent, Vec2 at, float degrees) {
        return RoundShape(RoundShape::bar, extent * size, foot + at * size, degrees);
    };
    return {part({1.3f, 0.2f}, {-0.78f, 0.65f}, 90), part({1.3f, 0.2f}, {0.78f, 0.65f}, 90),
            part({1.7f, 0.2f}, {0, 0.1f}, 0)};
}

// Lies from 0.25 to 0.45 above the foot, just over the floor part, whose top is at 0.2.
RoundShape BoxControl::finish() const {
    return {RoundShape::bar, Vec2{1.2f, 0.2f} * size, foot + Vec2{0, 0.35f * size}};
}

// Text that does not parse goes on as an empty Json. A touch area or box without a positive size
// rejects the map, as does one unreadable shape.
std::optional<LevelMap> LevelMap::read(std::string_view text) {
    const Json node = Json::parse(text).value_or(Json{});
    const Json& shot = node["solution"];
    LevelMap map{.Ground = node["Ground"].toFloat(),
                 .touchArea = Rect::centred(toPoint(node["touchArea"][0]), toPoint(node["touchArea"][1])),
                 .box = {toPoint(node["box"][0]), node["box"][1].toFloat()},
                 .solution = {toPoint(shot[0]), toPoint(shot[1]), shot[2].toInt()}};
    if (map.touchArea.w <= 0 || map.touchArea.h <= 0 || map.box.size <= 0) return {};
    for (const Json& wall : node["walls"].items()) {
        const auto shape = RoundShape::read(wall);
        if (!shape) return {};
        map.walls.push_back(*shape);
    }
    for (const Json& path : node["paths"].items()) {
        map.paths.push_back({.loop = path["loop"].toBool()});
        for (const Json& point : path["points"].items()) map.paths.back().ListPoint.push_back(toPoint(point));
    }
    for (const Json& item : node["platforms"].items()) {
        auto shape = RoundShape::read(item["shape"]);
        const int path = item["path"].toInt();
        // GameManager::tick() indexes the paths unchecked, so a platform with a bad path must fail
        // the whole map here.
        if (!shape || path < 0 || path >= std::ssize(map.paths)) return {};
        // With fewer than two points the platform keeps its own place and lateUpdate() leaves it
        // still. Otherwise the first point overrides the place in its shape.
        if (map.paths[path].ListPoint.size() < 2) engine::logWarning("List point assign less than 2 element!!");
        else shape->at = map.paths[path].ListPoint.front();
        // A typeMove of 1 means Learp; every other number falls back to Forward.
        map.platforms.push_back({*shape, path, item["speed"].toFloat(2),
                                 static_cast<TypeMove>(item["typeMove"].toInt() == 1), item["turn"].toBool()});
    }
    return map;
}

std::optional<LevelMap> LevelMap::load(int level) {
    if (level < 1 || level > levelCount) return {};
    return read(engine::readTextAsset(engine::concat("Maps/Map", level)).value_or(""));
}

std::string LevelMap::written() const {
    Json node =
        Json::Object{{"Ground", thousandths(Ground)},
                     {"touchArea", Json::List{toJson(touchArea.centre()), toJson(touchArea.size())}},
                     {"box", Json::List{toJson(box.foot), thousandths(box.size)}},
                     {"solution", Json::List{toJson(solution.startTouch), toJson(solution.endTouch), solution.wait}}};
    Json::List shapes, ways, movers;
    for (const RoundShape& wall : walls) shapes.push_back(wall.written());
    for (const FindPath& path : paths) {
        Json points;
        for (Vec2 point : path.ListPoint) points.add(toJson(point));
        ways.push_back(Json::Object{{"points", points}, {"loop", path.loop}});
    }
    for (const PlatformMove& platform : platforms)
        movers.push_back(Json::Object{{"shape", platform.shape.written()},
                                      {"path", platform.path},
                                      {"speed", thousandths(platform.speed)},
                                      {"typeMove", static_cast<int>(platform.typeMove)},
                                      {"turn", platform.turn}});
    return node.set("walls", shapes).set("paths", ways).set("platforms", movers).toText();
}

}  // namespace Tovani::Game::Brain::MS
