/*
 * Moves balls and flippers and settles what happens when they meet. Walls, slopes, flippers and
 * bouncers are each described as a Surface, the room left and the way out of it, which rebound
 * turns into a push and a new velocity. Two balls settle their contact between themselves. A
 * flipper strikes with the spin that Flip left in it, so the order of Flip and move within a step
 * matters.
 */
#include "games/casual/pinball/table.h"

namespace Tovani::Game::Casual::Pinball {

using namespace engine;

namespace {

struct Surface {
    float room;
    Vec2 normal;
    Vec2 velocity = {};
};

// Measures from a core that reaches 0.35 to each side and up to y 1.9, so the walls are straight
// below that height and round above it, with no floor. At {2, 0} the core point is {0.35, 0} and
// the room 1.9 - 1.65 = 0.25.
Surface rimAt(Vec2 p) {
    const float straight = halfWidth - roofCorner;
    const Vec2 out = p - Vec2{std::clamp(p.x, -straight, straight), std::min(p.y, roof - roofCorner)};
    return {roofCorner - out.length(), -out.normalized()};
}

Surface barAt(Vec2 p, Vec2 from, Vec2 to, float endRadius) {
    const float along = clamp01(dot(p - from, to - from) / (to - from).lengthSquared());
    const Vec2 away = p - mix(from, to, along);
    return {away.length() - mix(slopeRadius, endRadius, along), away.normalized()};
}

Surface slopeAt(Vec2 p) {
    const float side = p.x < 0 ? -1 : 1;
    return barAt(p, Flipper{side}.pivot(), {side * halfWidth, slopeTop}, slopeRadius);
}

float rebound(Ball& ball, const Surface& surface, float bounce) {
    if (surface.room >= Ball::radius) return 0;
    ball.at += surface.normal * (Ball::radius - surface.room);
    // Only closing speed counts, so a ball that is already leaving gets moved out but not turned
    // back. Closing at 2 with a bounce of 0.85, it gains 3.7 and leaves at 1.7.
    const float knock = std::max(0.0f, dot(surface.velocity - ball.velocity, surface.normal));
    ball.velocity += surface.normal * (knock * (knock > 0.6f ? 1 + bounce : 1));  // a slow ball rolls
    return knock;
}

}  // namespace

float roomAt(Vec2 place) { return std::min(rimAt(place).room, slopeAt(place).room); }

void Flipper::Flip(int touches, float seconds) {
    spin = std::clamp(spin + (static_cast<float>(touches) * torque - spring) * seconds, -fastest, fastest);
    degrees = std::clamp(degrees + spin * seconds, rest, raised);
    // Spin has to end at a stop, because move reads it: a flipper standing still would otherwise
    // go on striking balls at its last speed.
    if (degrees == rest || degrees == raised) spin = 0;
}

float Ball::move(float seconds, std::span<const Flipper> flippers) {
    velocity.y -= gravity * seconds;
    if (velocity.length() > fastest) velocity = velocity.normalized() * fastest;
    at += velocity * seconds;
    float knock = rebound(*this, rimAt(at), 0.85f);
    knock = std::max(knock, rebound(*this, slopeAt(at), 0.2f));
    for (const Flipper& flipper : flippers) {
        Surface face = barAt(at, flipper.pivot(), flipper.tip(), Flipper::tipRadius);
        // The side gives the sense of the turn, as the two flippers mirror each other. At full
        // spin, 13.3 radians a second, a place 1.2 from the pivot moves at about 15.9.
        face.velocity = (at - flipper.pivot()).perpendicular() * (-flipper.side * toRadians(flipper.spin));
        knock = std::max(knock, rebound(*this, face, 0.3f));
    }
    return knock;
}

bool Ball::hitBouncer(Vec2 place) {
    const Vec2 normal = (at - place).normalized();
    if (rebound(*this, {distance(at, place) - bouncerRadius, normal}, 0.6f) <= 0) return false;
    velocity += normal * 2.8f;
    return true;
}

void Ball::hitBall(Ball& other) {
    const float overlap = 2 * radius - distance(at, other.at);
    if (overlap <= 0) return;
    const Vec2 normal = at == other.at ? Vec2{1, 0} : (at - other.at).normalized();
    // Opposite pushes of one size keep the sum of both velocities. A ball at 2 straight into a
    // resting one hands over 1.8 and keeps 0.2.
    const Vec2 push = normal * (0.9f * std::max(0.0f, dot(other.velocity - velocity, normal)));
    at += normal * (overlap / 2), other.at -= normal * (overlap / 2);
    velocity += push, other.velocity -= push;
}

}  // namespace Tovani::Game::Casual::Pinball
