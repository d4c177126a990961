#pragma once
#include <memory_resource>
#include <optional>
#include <unordered_set>
#include <vector>

#include "app/play/virtual_player.h"

namespace app {

/// Finds when to tap in a game of one tap, by the game's own rules and no faster than a thumb. A `State` has
///
///     bool advance(bool tap);  // one frame; false: lost
///     bool arrived() const;
///     bool wantsTap() const;   // what is tried first
///     float height() const;
///
/// The answer holds the frames with a tap, counted from now; there is none when every way is lost.
template <class State>
std::optional<std::vector<int>> findTaps(const State& start, int sinceTap = 60) {
    constexpr int stride = 2, thumb = 10, patience = 60 * 30;
    std::pmr::monotonic_buffer_resource memory;
    std::pmr::unordered_set<int64_t> tried(&memory);
    std::vector<int> taps;
    auto search = [&](auto& deeper, const State& state, int frame, int since) -> bool {
        if (state.arrived()) return true;
        const auto level = static_cast<int64_t>(state.height() * 30 + 100000);
        if (frame > patience || !tried.insert(level << 24 | frame << 8 | since / stride).second) return false;
        const bool first = state.wantsTap();
        for (bool tap : {first, !first}) {
            if (tap && since < thumb) continue;
            State next = state;
            if (!next.advance(tap) || !next.advance(false)) continue;
            if (tap) taps.push_back(frame);
            if (deeper(deeper, next, frame + stride, (tap ? 0 : since) + stride)) return true;
            if (tap) taps.pop_back();
        }
        return false;
    };
    if (search(search, start, 0, sinceTap)) return taps;
    return {};
}

/// The same for a player whose last tap was two frames ago, from when his hands can do something about it.
template <class State>
std::optional<std::vector<int>> findTaps(const VirtualPlayer& player, const State& now) {
    int sinceTap = 2;
    const auto wait = [&](State& later, float) { later.advance(false), ++sinceTap; };
    const State start = player.foreseen(now, wait);
    return findTaps(start, sinceTap);
}

/// Lets the frames of a plan pass, up to its first tap and that tap; the next plan starts two frames after it.
inline void playFirstTap(VirtualPlayer& player, const std::optional<std::vector<int>>& taps, engine::Vec2 at) {
    for (int frame = taps && !taps->empty() ? taps->front() : 0; frame > 0; --frame) player.frame();
    player.touch(at);
    player.frame();
    player.lift();
    player.settle();
}

}  // namespace app
