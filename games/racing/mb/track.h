#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Racing::MB {

using engine::Vec2;

/// The hills: straight stretches between points that rise and fall by whole units. They go on as long as one rides.
struct TrackGenerator {
    int minRange = -4, maxRange = 5;  ///< of a point's rise; the upper end is not drawn
    float xDistance = 12;
    Vec2 firstPosition{-24, 0};
    bool totallyRandom = false;          ///< draws ranges and spacing too: slopes of up to 60 degrees
    static constexpr int stretch = 100;  ///< points that are laid at once
    std::vector<Vec2> points;

    void generate(engine::Random& random);
    void layOn(engine::Random& random);  ///< another stretch
    float heightAt(float x) const;       ///< level beyond both ends
    float slopeAt(float x) const { return engine::angleOf({2, heightAt(x + 1) - heightAt(x - 1)}); }
};

/// A piece of scenery: a balloon to throw the line at, and below it a stone wall.
struct Crossing {
    static constexpr float obstacleSize = 36, balloonRadius = 2.5f, wallWidth = 1.7f;
    Vec2 balloon;
    Vec2 wallFoot;
    float wallHeight = 0;  ///< 0: there is none

    /// For the piece that begins at `x`. The first has no wall; later ones grow.
    static Crossing at(float x, const TrackGenerator& track, engine::Random& random);
    engine::Rect wall() const { return {wallFoot.x - wallWidth / 2, wallFoot.y - 1, wallWidth, wallHeight + 1}; }
    std::vector<Vec2> balloonOutline(Vec2 origin) const;
    std::vector<Vec2> wallOutline(Vec2 origin) const;  ///< its upper corners are worn off
};

}  // namespace Tovani::Game::Racing::MB
