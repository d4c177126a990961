#pragma once
#include <cmath>

#include "engine/core/random.h"

namespace Tovani::Game::FirstGame {

/// One of nine lamps is lit, each time a little shorter. The first waits for the player.
class Rules {
public:
    static constexpr int lamps = 9;

    explicit Rules(engine::Random& random) : random(random) { lightAnother(); }

    int lit() const { return lamp; }
    int touched() const { return count; }

    /// False when that lamp isn't lit.
    bool touch(int which) {
        if (which != lamp) return false;
        ++count;
        lightAnother();
        return true;
    }
    /// False once the lamp has gone out.
    bool advance(float seconds) { return (left -= seconds) > 0; }

private:
    engine::Random& random;
    int lamp = 0, count = 0;
    float left = 0;  // seconds

    void lightAnother() {
        lamp = (lamp + random.range(1, lamps)) % lamps;
        left = count == 0 ? INFINITY : 1.6f * std::pow(0.98f, static_cast<float>(count));
    }
};

}  // namespace Tovani::Game::FirstGame
