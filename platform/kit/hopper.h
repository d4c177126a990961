#pragma once

namespace Tovani::Game {

/// Something that a tap sends upwards at a fixed speed. It knows no engine, and has no weight until its first hop.
struct Hopper {
    float y = 0, velocity = 0, gravityScale = 0;

    void hop(float speed, float gravity) { velocity = speed, gravityScale = gravity; }
    void advance(float seconds) {
        velocity -= 9.81f * gravityScale * seconds;
        y += velocity * seconds;
    }
    bool flying() const { return gravityScale > 0; }
};

}  // namespace Tovani::Game
