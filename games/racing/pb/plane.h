/*
 * Holds the plane and what it shoots and collects, in world units. The rules move these objects
 * and the scene draws them.
 */
#pragma once
#include "engine/core/math.h"

namespace Tovani::Game::Racing::PB {

using engine::Vec2;

struct Ball {
    static constexpr float speed = 14, radius = 0.07f;
    Vec2 at;
    // Fixed when the ball is shot, so a boost that ends does not weaken balls in flight.
    int damage;
};

enum class BoostType : uint8_t { dmg, atkSpeed };
struct Boost {
    static constexpr float radius = 0.4f;
    Vec2 at;
    BoostType type;
};

/// The plane.
struct Player {
    static constexpr float radius = 0.24f, reach = 2.6f;
    Vec2 at{0, -3.3f};
    bool active = false;
    int damage = 1, baseDamage = 1;
    float baseAtkSpeed = 1, timeBetweenShoot = 1, shotElapsed = 0;
    float speedBoostTime = 0, dmgBoostTime = 0;
    bool dmgBoost = false;
    // xStartPos is the finger's distance from the plane: a finger at 1 with the plane at 0.4 gives
    // 0.6.
    float xStartPos = 0, ballOffset = 0.11f;

    void activate(int dmg, float atkSpeed);  ///< what is left of the boosts' times stays
    bool advance(float seconds);             ///< true: a shot is due
    Ball Shoot();
    void take(BoostType boost);
    void OnDragStart(float x) { xStartPos = x - at.x; }
    void DragPlayer(float x);
};

}  // namespace Tovani::Game::Racing::PB
