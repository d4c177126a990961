#pragma once
#include <array>
#include <string>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::QT {

constexpr int gridSize = 3, tileCount = gridSize * gridSize;

/// Which marker each tile stands at: one cycle through all, so that none stands at its own.
std::array<int, tileCount> shuffledMarkers(engine::Random& random);

/// One run of tapping the tiles in order. Moments are seconds of any steady clock that pauses don't stop.
class Round {
public:
    enum class Tap { Ignored, Wrong, Right, Last };

    explicit Round(engine::Random& random) : markers(shuffledMarkers(random)) {}

    const std::array<int, tileCount> markers;
    int next() const { return wanted; }
    bool started() const { return running; }
    /// Covered once the first tile is tapped, until a tile's own turn has come.
    bool covered(int tile) const { return done > 0 && tile > done; }
    bool clicked(int tile) const { return tile <= done; }

    void start(double now);
    void pause(double now);
    void resume(double now);
    void update(double now);
    Tap tap(int tile);

    int playTime() const { return played; }  ///< milliseconds, as of the last update
    int pauseTime() const { return paused; }
    int punishTime() const { return punished; }

private:
    int wanted = 1, done = 0;
    int played = 0, paused = 0, punished = 0;
    double begun = 0, pausedAt = 0;
    bool running = false, onPause = false;
};

}  // namespace Tovani::Game::Agile::QT
