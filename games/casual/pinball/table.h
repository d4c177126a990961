#pragma once
#include <array>
#include <span>

#include "engine/core/math.h"

/// What a ball can meet, and how it comes off it.
namespace Tovani::Game::Casual::Pinball {

using engine::Vec2;

constexpr float halfWidth = 2.25f, roof = 3.8f, roofCorner = 1.9f, slopeTop = -1.55f, spikesAt = -3.2f;
constexpr float slopeRadius = 0.17f, bouncerRadius = 0.36f;
constexpr std::array<Vec2, 3> bouncerPlaces{{{0, 2.3f}, {-1.15f, 0.8f}, {1.15f, 0.8f}}};
constexpr Vec2 leftSpawnPoint{-1.8f, 2.3f}, rightSpawnPoint{1.8f, 2.3f};

struct Flipper {
    static constexpr float length = 1.2f, tipRadius = 0.09f, rest = -28, raised = 28;
    static constexpr float torque = 30000, spring = 6000, fastest = 760;  ///< in degrees and seconds

    float side;  ///< -1 the left one, 1 the right
    float degrees = rest, spin = 0;

    Vec2 pivot() const { return {side * 1.4f, -2.3f}; }
    Vec2 tip() const { return pivot() + Vec2{length, 0}.rotated(degrees) * Vec2{-side, 1}; }
    void Flip(int touches, float seconds);
};

struct Ball {
    static constexpr float radius = 0.21f, gravity = 5.5f, fastest = 12.5f;
    int id;
    Vec2 at, velocity;

    /// Flies on and comes off walls and flippers. Gives the speed of the hardest knock.
    float move(float seconds, std::span<const Flipper> flippers);
    bool hitBouncer(Vec2 place);
    void hitBall(Ball& other);
};

/// Room between a place and the nearest wall; below 0 outside the table.
float roomAt(Vec2 place);

}  // namespace Tovani::Game::Casual::Pinball
