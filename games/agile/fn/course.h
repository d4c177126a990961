#pragma once
#include <array>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::FN {

using engine::Vec2;

constexpr float never = -100;

struct Platform {
    float x = 0, y = 0, width = 0;  ///< the middle of its top
    float left() const { return x - width / 2; }
    float right() const { return x + width / 2; }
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

    // Long roofs: more than a second from one thing to do to the next.
    std::array<Platform, 5> Blocks{{{0, 0, 24}, {.width = 52}, {.width = 60}, {.width = 46}, {.width = 56}}};
    engine::Random random;
};

}  // namespace Tovani::Game::Agile::FN
