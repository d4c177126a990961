#pragma once
#include "games/racing/bbr/rules.h"

namespace Tovani::Game::Racing::BBR {

constexpr float frameTime = 1 / 60.0f;

/// How many of so many frames the rocket would live, with a tap now or none.
inline int lasts(PlayManager future, bool tap, int frames) {
    if (tap) future.tap();
    for (int frame = 0; frame < frames; ++frame)
        if (future.advance(frameTime).lost) return frame;
    return frames;
}

/// Fires when the rocket points upwards into the clear, and to get away from what would hit it.
inline bool wantsTap(const PlayManager& run) {
    const int firing = lasts(run, true, 100);
    if (firing == 100 && std::fabs(run.player.angle) < 55) return true;
    const int waiting = lasts(run, false, 70);
    return run.player.isWaiting || (waiting < 70 && firing > waiting + 20);
}

}  // namespace Tovani::Game::Racing::BBR
