#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "engine/scene/touch.h"

namespace Tovani::Game::Agile::EEM {

/// Nine nests in a square: one egg at a time, a runner who fetches it, and burrs that roll across.
/// A unit is the way from nest to nest; (0,0) is the middle one.
class Nests {
public:
    static constexpr float moveSeconds = 0.1f, firstEggAfter = 1, burrEvery = 1, burrSpeed = 5;
    static constexpr float burrsBegin = 11, burrsEnd = 15;
    static constexpr float reach = 0.5f;  ///< nearer than this the runner touches an egg or a burr

    struct Burr {
        engine::Vec2 at, way;
        int number;  ///< counts the burrs of a run
        bool dodged = false;
    };
    struct Events {
        std::optional<engine::Vec2> eaten;   ///< where the egg lay
        std::optional<engine::Vec2> dodged;  ///< where a burr just missed the runner
        bool hit = false;
    };

    /// One nest further; false at the rim.
    bool move(engine::Direction direction);
    Events advance(float seconds, engine::Random& random);

    engine::Vec2 runner() const { return {x.at, y.at}; }
    const std::optional<engine::Vec2>& egg() const { return eggAt; }
    const std::vector<Burr>& burrs() const { return rolling; }
    void roll(engine::Vec2 from);  ///< a burr from there towards the other side

private:
    struct Axis {
        float at = 0, from = 0, age = moveSeconds;
        int nest = 0;
        bool step(int by);
        void advance(float seconds);
    };
    Axis x, y;
    engine::Vec2 left;  // the nest the runner was in before the last move
    float sinceLeft = 1;
    std::optional<engine::Vec2> eggAt;
    float eggIn = firstEggAfter, burrIn = 0;
    std::vector<Burr> rolling;
    int burrsSoFar = 0;

    void layEgg(engine::Random& random);
};

}  // namespace Tovani::Game::Agile::EEM
