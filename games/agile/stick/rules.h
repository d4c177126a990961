#pragma once
#include "engine/core/random.h"

namespace Tovani::Game::Agile::Stick {

/// One pillar after another: a stick grows while the finger holds, tips over, and its far end decides. Lengths are
/// fractions of a view that is `view` wide, with 0 in its middle.
class Bridge {
public:
    static constexpr float view = 5.6f;
    static constexpr float pillarWidth = 1.6f;                 ///< before chance makes it narrower or wider
    static constexpr float edge = pillarWidth / 2 - view / 2;  ///< where every stick stands
    static constexpr float behindEdge = 0.3f;                  ///< where the walker waits
    static constexpr float tipSeconds = 0.3f, walkSeconds = 1, fallSeconds = 0.5f, scrollSeconds = 0.5f;

    struct Pillar {
        float x, width;
    };
    enum class Event : uint8_t { None, Down, Crossed, Missed, Over };

    explicit Bridge(engine::Random& random);

    bool hold();     ///< false while the last stick still decides
    bool release();  ///< false when none grows
    Event advance(float seconds);

    bool growing() const { return state == Growing; }
    float length() const { return stick; }
    /// After a crossing these are where the pillars will stand; they take `scrollSeconds` to get there.
    const Pillar& here() const { return current; }
    const Pillar& target() const { return next; }
    const Pillar& beyond() const { return pending; }

private:
    enum State : uint8_t { Ready, Growing, Tipping, Walking, Falling, Ended } state = Ready;
    engine::Random& random;
    Pillar current{-view / 2, pillarWidth}, next, pending;
    float stick = 0, clock = 0;

    Pillar pillar(float offset);
    bool reached() const;
    void scroll();
};

}  // namespace Tovani::Game::Agile::Stick
