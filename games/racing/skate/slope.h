#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "platform/kit/strip.h"

namespace Tovani::Game::Racing::SS {

using engine::Vec2;  // places on the slope: x across, y downhill

struct ObstacleController {
    static constexpr float radius = 2.1f;
    Vec2 position;
    int kind, heading;
};

struct CoinController {
    static constexpr float radius = 1.9f;
    Vec2 position;
    float risen = 0;  ///< above 0 once it is taken
};

/// A tile of the slope and what stands on it.
struct GroundController {
    std::vector<ObstacleController> obstacles;
    std::vector<CoinController> coins;
};

/// The endless slope. A winding lane, which a skater can follow at any speed, is kept free of obstacles.
class Slope {
public:
    static constexpr int firstGroundNumber = 25, obstacleKinds = 5;
    static constexpr float groundLength = 12, firstGroundEnd = 48;
    static constexpr int minObstacleOnOnePath = 0, minCoinOnOnePath = 0, maxCoinOnOnePath = 3;
    static constexpr float coinFrequency = 0.3f;

    explicit Slope(engine::Random random);
    Slope(const Slope&) = delete;

    int maxObstacleOnOnePath = 2, obstacleIndex = 0;
    Strip<GroundController> listGround;

    void follow(float skater);  ///< takes up the tiles behind and lays them again ahead
    float laneAt(float z) const;

private:
    void CreateObstacles(GroundController& tile, float from);

    engine::Random random;
    float windings[2];
};

}  // namespace Tovani::Game::Racing::SS
