#pragma once
#include <cmath>

/// Time for a game's rules without a scene: `rules.advance(1 / 60.0f, more…)` once a frame.
namespace Tovani::Game {

void advanceFrames(auto& rules, long frames, auto&&... more) {
    while (frames-- > 0) rules.advance(1 / 60.0f, more...);
}

void advanceFor(auto& rules, float seconds, auto&&... more) {
    advanceFrames(rules, std::lround(seconds * 60), more...);
}

}  // namespace Tovani::Game
