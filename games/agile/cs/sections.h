#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::CS {

using engine::Vec2;

constexpr int colorCount = 4;
constexpr int possibleColors[]{0, 1, 2, 3};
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

/// What a pick-up does.
struct TouchFunction {
    enum Name { ChangeScore, SetScoreMultiplier, NextColor } functionName = ChangeScore;
    float functionParameter = 1;
};

struct Item {
    float y;
    TouchFunction touchFunction = {};
    bool isPickedUp = false;
};

/// The colour switcher.
struct ColorBall {
    static constexpr float switchColorTime = 0.3f;
    float age = 0;
    bool isTouched = false;

    int colorIndex() const;  ///< the one that it shows
};

/// Heights count from its foot, where the colour switcher floats in open water.
struct Section {
    std::vector<MovingObject> obstacles;
    std::vector<Item> items;
    float sectionGap;
    int spawnChance = 1;

    float y = 0;
    ColorBall switcher = {};
};

/// The first is the one that every run begins with.
const std::vector<Section>& sections();

}  // namespace Tovani::Game::Agile::CS
