#pragma once
#include <optional>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Racing::PB {

using engine::Vec2;

/// Falls in, then roams between its bounds. `Boss1` drops blocks; `Boss2` dives, and shrinks as it is hit.
struct Boss {
    enum Kind : uint8_t { Boss1, Boss2 } kind;
    float speed;
    Vec2 xBounds, yBounds{1, 2.5f};

    enum Motion : uint8_t { entering, Move, MoveDown, MoveUp } motion = entering;
    float age = 0, baseSpeed = speed;
    float fireRate = 2.5f, fireTimer = 0;
    Vec2 target;  ///< differs from its place along one axis

    bool isFalling() const { return motion == MoveDown || motion == MoveUp; }
};

/// A block of a wave, a boss, or a boss's shot.
struct Block {
    static constexpr float waveSpeed = 2.8f;
    static constexpr int colors = 6;

    Vec2 at;
    int hp, baseHp = hp;
    float speed = waveSpeed;
    float size = 1, scale = 1;
    int wave = 0;  ///< 0: of none
    int colorIndex = 0;
    bool earnScore = true, destoyable = true, startCollider = false;
    std::optional<Boss> boss;
    float sinceHit = 1;

    float side() const { return size * scale; }
    float worn() const { return engine::clamp01(1 - static_cast<float>(hp) / static_cast<float>(baseHp)); }
    bool touches(Vec2 centre, float radius) const;
    /// Gives the block that a boss has dropped meanwhile.
    std::optional<Block> advance(float seconds, engine::Random& random);

private:
    void SetScale();
    void roam(float seconds, engine::Random& random);
    void pickTarget(engine::Random& random);
    std::optional<Block> Shoot(float seconds, engine::Random& random);
};

/// From `low` up to but not including `high`, both without their fractions.
int drawHp(engine::Random& random, double low, double high);

}  // namespace Tovani::Game::Racing::PB
