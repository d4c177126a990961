#pragma once
#include <vector>

#include "engine/core/random.h"
#include "platform/kit/round_shape.h"

namespace Tovani::Game::Racing::BBR {

using engine::Vec2;

/// The view's extents round the origin.
struct DisplayManager {
    static DisplayManager CalcDisplayBound(Vec2 view) { return {view.x, view.y, -view.x / 2, view.x / 2}; }
    float DISPLAY_WIDTH, DISPLAY_HEIGHT, DISPLAY_LEFT, DISPLAY_RIGHT;
};

struct WallManager {
    static constexpr int wallWidth = 5, mapWidth = 3;
    /// From the middle of the course to the face of either wall.
    static float face(const DisplayManager& display) { return display.DISPLAY_RIGHT * mapWidth - wallWidth / 2.0f; }
};

/// A spinning circle or bar.
struct Obstacle {
    RoundShape shape;
    float Speed;  ///< degrees a second
};

struct Item {
    static constexpr float radius = 0.75f;
    Vec2 at;
    float speed;  ///< units a frame, downwards
};

/// Pushes along its length.
struct AreaEffector {
    static constexpr float force = 16;
    RoundShape shape{RoundShape::box, {6, 3.4f}, {}};
    Vec2 way() const { return Vec2{1, 0}.rotated(shape.degrees()); }
};

/// One band of the course.
struct ObstaclesAndItems {
    float base;
    std::vector<Obstacle> obstacles;
    AreaEffector areaEffector;
    std::vector<Item> items;
};

/// Keeps three bands round the rocket. All of a band's obstacles side by side don't reach from wall to wall.
class ObstacleManager {
public:
    static constexpr float distanceToFirstObstacle = 5, distanceToNextObstacleGroup = 10;
    static constexpr int bigCircleNumber = 1, smallCircleNumber = 3, rectangleNumber = 1, itemNumber = 1;
    static constexpr float bigCircleSizeMin = 2.2f, bigCircleSizeMax = 3;
    static constexpr float smallCircleSizeMin = 1, smallCircleSizeMax = 1.4f;
    static constexpr float rectangleSizeMin = 0.7f, rectangleSizeMax = 0.9f;
    static constexpr float minSpeed = 25, maxSpeed = 80;

    ObstacleManager(DisplayManager display, uint64_t seed);
    std::vector<ObstaclesAndItems> groups;  ///< the lowest first

    void spin(float seconds);
    /// A frame of the living rocket at this height: items sink, and a band that is left behind gives way.
    void follow(float height);

private:
    void MakeNextObstacleGroup();
    void MakeObstacle(RoundShape::Kind kind, int number, float minSize, float maxSize);
    Vec2 anyPlace();

    DisplayManager display;
    engine::Random random;
    int obstacleIndex = 0;
};

}  // namespace Tovani::Game::Racing::BBR
