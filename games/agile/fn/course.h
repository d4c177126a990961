#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::FN {

using engine::Vec2;

constexpr float never = -100;

struct Platform {
    float x = 0, y = 0, width = 0;  ///< the middle of its top
    std::optional<Vec2> bridge;     ///< leads from its right edge to this corner of the next one
    float left() const { return x - width / 2; }
    float right() const { return x + width / 2; }
    /// How high the roof or its bridge carries someone there who stands so far to each side.
    std::optional<float> ground(float at, float foot) const;
};

struct FNObstacleController {
    static constexpr Vec2 size{0.4f, 1.1f};
    static constexpr Vec2 drawn{2, 2.46f};  ///< an enemy with its arms, which a slash meets
    Vec2 position;                          ///< of its feet
    bool isAttackable = true;               ///< an enemy; else a friendly figure
    bool chasing = false;
    float diedAt = never;
    bool isDied() const { return diedAt != never; }
};

struct FNCoinController {
    static constexpr float destroyTime = 8;
    Vec2 home;
    float placedAt = 0, takenAt = never;
    Vec2 position(float time) const {
        return home + Vec2{0, 0.5f - std::fabs(std::fmod(time - placedAt, 1.0f) - 0.5f)};
    }
};

/// The endless course: a few platforms that are moved ahead, and what stands on them.
class FNPlatformGenerate {
public:
    static constexpr float coinFrequency = 0.1f;  ///< the chance of a coin on a roof
    explicit FNPlatformGenerate(engine::Random random, bool longStart = false);
    void follow(float cameraX, float time);

    std::vector<Platform>
        platforms;  ///< from the left; a block that is moved ahead stays here until it is out of sight
    std::vector<FNObstacleController> obstacles;  ///< from the left
    std::vector<FNCoinController> coins;

private:
    void place(Platform& block);
    void populate(const Platform& platform);
    void bridge(float nextTask);  ///< over the last gap, unless a jump leaves time for what lies on both sides

    std::array<Platform, 10> Blocks;
    engine::Random random;
    float lastTask = 0;  ///< where there was something to do last
};

}  // namespace Tovani::Game::Agile::FN
