#pragma once
#include <optional>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::ZO {

/// The prize wheel under a fixed needle that points straight up. The needle names a colour; who taps while it points
/// at that colour gets another one, and the wheel turns back the other way.
class Wheel {
public:
    static constexpr int colours = 4;
    static constexpr float speed = 251;                        ///< degrees a second, for the whole run
    static constexpr float slice = 360.0f / colours, peg = 4;  ///< the needle touches no colour on a peg

    explicit Wheel(engine::Random& random) : random(random) { chooseTarget(); }

    /// False when the wanted colour has gone by.
    bool advance(float seconds);
    /// False for a wrong colour.
    bool tap();

    float angle() const { return turned; }  ///< degrees, counter-clockwise
    float direction() const { return way; }
    int target() const { return wanted; }
    int current() const { return read; }  ///< the colour last touched by the needle

private:
    engine::Random& random;
    float turned = slice / 2, way = 1;
    int wanted = 0, read = 0;
    bool reached = false;

    void chooseTarget();
    std::optional<int> underNeedle() const;
};

}  // namespace Tovani::Game::Agile::ZO
