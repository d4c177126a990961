#pragma once
#include "engine/core/math.h"

namespace Tovani::Game::Boring::BJ {

using engine::Vec2;

constexpr float ringWidth = 6, waterLine = -3.75f;

/// The force of a tap at `offset` from the ball's middle.
Vec2 kickForce(Vec2 offset, float verticalSpeed);

/// The ball between the tent's walls, its roof and the water. It weighs 1.
struct BallJuggle {
    static constexpr float radius = 0.82f, reach = 1.05f;  ///< a thumb may land a little beside it
    static constexpr Vec2 restPlace{0, -4.395f};
    Vec2 at{0, 3}, velocity;
    float angle = 0, spin = 0;

    bool kick(Vec2 tap);                  ///< false: the tap missed it
    bool fly(float seconds, float roof);  ///< true: it has bounced
    void drift(float seconds);            ///< in the water, to its rest
    bool inWater() const { return at.y - radius < waterLine - 0.45f; }
};

}  // namespace Tovani::Game::Boring::BJ
