/*
 * Moves the ball in small time steps: kick changes velocity and spin at once, and fly or drift
 * then carries them into place and angle.
 */
#include "games/boring/bj/rules.h"

namespace Tovani::Game::Boring::BJ {

using namespace engine;

Vec2 kickForce(Vec2 offset, float verticalSpeed) {
    if (offset.y >= 1.5f) return {-offset.x * 500, -offset.y * 100};
    // A fall scales the lift by a quarter of its speed: tapped 0.5 below the middle, a ball
    // falling at 8 gets 2 * 300 * 2 = 1200, one falling at 2 just 300.
    return {-offset.x * 500, (1.5f - offset.y) * 300 * (verticalSpeed < 0 ? -verticalSpeed * 0.25f : 1)};
}

bool BallJuggle::kick(Vec2 tap) {
    if (distance(tap, at) > reach) return false;
    velocity += kickForce(tap - at, velocity.y) * 0.02f;
    // The spin is at least 60 either way, so even a straight kick turns the ball.
    spin = -velocity.x * 60 + (velocity.x > 0 ? -60 : 60);
    return true;
}

bool BallJuggle::fly(float seconds, float roof) {
    constexpr float gravity = 9.81f * 0.72f, drag = 0.35f, wall = ringWidth / 2 - radius;
    velocity.y -= gravity * seconds;
    velocity *= 1 - drag * seconds;
    at += velocity * seconds;
    angle += spin * seconds;
    const Vec2 before = velocity;
    // The test for outward motion keeps a ball already on its way back from being reversed again.
    if (std::fabs(at.x) > wall && at.x * velocity.x > 0) velocity.x *= -0.65f, spin *= -0.7f;
    // Each kick sends it up faster than it came down: the soft roof takes that away again.
    if (at.y > roof - radius && velocity.y > 0) velocity.y *= -0.15f;
    at = {std::clamp(at.x, -wall, wall), std::min(at.y, roof - radius)};
    // Compares speeds around the rebounds alone, without gravity and drag. Wall hits count above
    // about 0.91 (1.65 times the speed), roof hits above about 1.3.
    return distance(before, velocity) > 1.5f;
}

void BallJuggle::drift(float seconds) {
    // A damped spring, much stiffer upwards than sideways, so the ball finds its floating height
    // quickly and slides to the middle slowly.
    velocity += ((restPlace - at) * Vec2{2, 40} - velocity * 6) * seconds;
    at += velocity * seconds;
    angle += (spin *= 1 - 3 * seconds) * seconds;
}

}  // namespace Tovani::Game::Boring::BJ
