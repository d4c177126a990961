#include "games/agile/qt/rules.h"

#include <cstdio>
#include <numeric>

namespace Tovani::Game::Agile::QT {

static int wholeMilliseconds(double seconds) { return static_cast<int>(seconds * 1000 + 1e-6); }

std::array<int, tileCount> shuffledMarkers(engine::Random& random) {
    std::array<int, tileCount> markers{};
    std::iota(markers.begin(), markers.end(), 0);
    for (int i = tileCount - 1; i > 0; --i)
        std::swap(markers[static_cast<size_t>(i)], markers[static_cast<size_t>(random.range(0, i))]);
    return markers;
}

void Round::start(double now) {
    running = true;
    begun = now;
}

void Round::pause(double now) {
    onPause = true;
    pausedAt = now;
}

void Round::resume(double now) {
    if (running && onPause) paused += wholeMilliseconds(now - pausedAt);
    onPause = false;
}

void Round::update(double now) {
    if (running && !onPause && done < tileCount) played = wholeMilliseconds(now - begun) + punished - paused;
}

Round::Tap Round::tap(int tile) {
    if (!running || onPause || done == tileCount) return Tap::Ignored;
    if (tile != wanted) {
        punished += 1000;
        return Tap::Wrong;
    }
    done = wanted;
    if (done == tileCount) return Tap::Last;
    ++wanted;
    return Tap::Right;
}

}  // namespace Tovani::Game::Agile::QT
