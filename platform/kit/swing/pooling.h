#pragma once
#include <vector>

#include "engine/core/math.h"

namespace Tovani::Game {

enum class PoolingDirection : uint8_t { Horizontal, Vertical };

/// A ring of blocks along one axis: when the player passes the second from the front, the hindmost goes ahead.
class Pooling {
public:
    Pooling(PoolingDirection direction, size_t blocks, float obstacleSize)
        : axis(direction == PoolingDirection::Vertical ? engine::Vec2{0, 1} : engine::Vec2{1, 0}),
          spacing(axis * obstacleSize) {
        for (size_t i = 0; i < blocks; ++i) obstacles.push_back(spacing * static_cast<float>(i));
        limitPos = obstacles[blocks - 2];
        firstPos = obstacles.back();
    }

    engine::Vec2 axis, spacing;
    std::vector<engine::Vec2> obstacles;  ///< where each block lies
    engine::Vec2 limitPos, lastPos, firstPos;

    /// Once a frame; true when a block has moved.
    bool follow(engine::Vec2 player) {
        if (dot(player - limitPos, axis) <= 0) return false;
        limitPos += spacing;
        firstPos += spacing;
        lastPos += spacing;
        obstacles[count] = firstPos;
        count = (count + 1) % obstacles.size();
        return true;
    }

private:
    size_t count = 0;
};

}  // namespace Tovani::Game
