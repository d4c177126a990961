#pragma once
#include <array>
#include <string>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::QT {

namespace Constants {
constexpr int GRID_SIZE = 3;
}
constexpr int tileCount = Constants::GRID_SIZE * Constants::GRID_SIZE;

struct Tile {
    bool mask = false, isClicked = false;
    void WearMask() { mask = true; }
};

struct Grid {
    explicit Grid(engine::Random& random) { ShuffleTiles(random); }
    /// Which marker each tile stands at: one cycle through all, so that none stands at its own.
    std::array<int, tileCount> indexes{};
    std::array<Tile, tileCount> tiles{};
    void ShuffleTiles(engine::Random& random);
};

/// One run of tapping the tiles in order. Moments are seconds of any steady clock that pauses don't stop.
class GameManager {
public:
    enum class Tap { Ignored, Wrong, Right, Last };

    explicit GameManager(engine::Random& random) : grid(random) {}

    static constexpr bool isUsingMask = true;  ///< the first tap covers all other tiles

    Grid grid;
    int Next() const { return next; }
    bool started() const { return isStarted; }
    const Tile& tile(int ID) const { return grid.tiles[static_cast<size_t>(ID - 1)]; }

    void start(double timeNow);
    void Pause(double timeNow);
    void Resume(double timeNow);
    void update(double timeNow);
    Tap tap(int ID);

    int playTime() const { return play_time; }  ///< milliseconds, as of the last update
    int pauseTime() const { return pause_time; }
    int punishTime() const { return punish_time; }

private:
    int next = 1;
    int play_time = 0, pause_time = 0, punish_time = 0;
    double timeStart = 0, timeOnPause = 0;
    bool isStarted = false, isPause = false;

    bool isGameOver() const { return grid.tiles.back().isClicked; }
    void Punish() { punish_time += 1000; }
};

}  // namespace Tovani::Game::Agile::QT
