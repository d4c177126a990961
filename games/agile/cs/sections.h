#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::CS {

using engine::Vec2;

constexpr int colorCount = 4;
constexpr float blockRadius = 0.25f;

/// One bead of an obstacle.
struct Block {
    Vec2 at;
    int colorIndex;
};

struct Waypoint {
    Vec2 waypoint;
    float waitTime = 0;
};

/// Beads that turn or slide together.
struct MovingObject {
    std::vector<Block> blocks;
    Vec2 initialPosition;
    float rotateSpeed = 0, reverseChance = 0.5f;
    bool rotatePingPong = false;
    std::vector<Waypoint> waypoints = {};
    float moveSpeed = 10;

    Vec2 offset = {};
    float rotation = 0, waited = 0;
    int currentWaypoint = 0;
    bool isReverse = false;

    void start(float sectionY, engine::Random& random);
    void advance(float seconds, double clock);
    template <class Each>
    void eachBlock(Each each) const {
        const Vec2 across = Vec2{1, 0}.rotated(rotation), middle = initialPosition + offset;
        for (const Block& block : blocks)
            each(middle + across * block.at.x + across.perpendicular() * block.at.y, block.colorIndex);
    }
};

/// Heights count from its foot, where the colour switcher floats in open water.
struct Section {
    std::vector<MovingObject> obstacles;
    float itemY, sectionGap;
    int spawnChance = 1;

    float y = 0;
    bool hasItem = true, hasSwitcher = true;
};

/// The first is the one that every run begins with.
const std::vector<Section>& sections();

}  // namespace Tovani::Game::Agile::CS
