/*
 * Builds the course from a seed, band upon band, and keeps it rolling upwards. Three bands are
 * made at the start; as the rocket climbs, the lowest is dropped and a new one goes on top, so the
 * list stays in order of height.
 */
#include "games/racing/bbr/course.h"

namespace Tovani::Game::Racing::BBR {

ObstacleManager::ObstacleManager(DisplayManager display, uint64_t seed) : display(display), random(seed) {
    for (int i = 0; i < 3; ++i) MakeNextObstacleGroup();
}

// Bases run 5, 15, 25 and so on. The base must be set before anything is placed, as anyPlace()
// reads it from the last group.
void ObstacleManager::MakeNextObstacleGroup() {
    ObstaclesAndItems& group = groups.emplace_back();
    group.base = distanceToFirstObstacle + distanceToNextObstacleGroup * static_cast<float>(obstacleIndex++);
    MakeObstacle(RoundShape::disc, bigCircleNumber, bigCircleSizeMin, bigCircleSizeMax);
    MakeObstacle(RoundShape::disc, smallCircleNumber, smallCircleSizeMin, smallCircleSizeMax);
    MakeObstacle(RoundShape::bar, rectangleNumber, rectangleSizeMin, rectangleSizeMax);
    group.areaEffector.shape.at = anyPlace();
    group.areaEffector.shape.turnTo(static_cast<float>(random.range(0, 360)));
    for (int i = 0; i < itemNumber; ++i) group.items.push_back({anyPlace(), random.range(0.0005f, 0.005f)});
}

// Discs start unturned, bars at 90 to 180 degrees.
void ObstacleManager::MakeObstacle(RoundShape::Kind kind, int number, float minSize, float maxSize) {
    const bool bar = kind == RoundShape::bar;
    for (int i = 0; i < number; ++i) {
        Vec2 at = anyPlace();
        while (std::fabs(at.x) < 3 && at.y < 10) at = anyPlace();  // the first tap can only go straight up
        const float size = random.range(minSize, maxSize);
        const float degrees = bar ? 90 + static_cast<float>(random.range(0, 90)) : 0;
        groups.back().obstacles.push_back(
            {{kind, (bar ? Vec2{4, 0.65f} : Vec2{1, 1}) * size, at, degrees}, random.range(minSpeed, maxSpeed)});
    }
}

// For a view 13.5 wide, x runs from -19.25 to 19.25; y keeps 1 clear of the band's two ends.
Vec2 ObstacleManager::anyPlace() {
    constexpr int mapWidth = WallManager::mapWidth;
    return {random.range(display.DISPLAY_LEFT * mapWidth + 1, display.DISPLAY_RIGHT * mapWidth - 1),
            groups.back().base + random.range(1.0f, distanceToNextObstacleGroup - 1)};
}

void ObstacleManager::spin(float seconds) {
    for (auto& group : groups)
        for (auto& [shape, Speed] : group.obstacles) shape.turnTo(shape.degrees() + Speed * seconds);
}

// Call it once a frame, since items sink by a fixed step whatever the time passed. The band at 5
// goes once the height is over 20, when its top is 5 below.
void ObstacleManager::follow(float height) {
    for (auto& group : groups)
        for (Item& item : group.items) item.at.y -= item.speed;
    if (groups.front().base >= height - 15) return;
    groups.erase(groups.begin());
    MakeNextObstacleGroup();
}

}  // namespace Tovani::Game::Racing::BBR
