#pragma once
#include <optional>
#include <vector>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::CH {

enum class State : uint8_t { wall, empty, bot };

struct Cell {
    State state = State::empty;
    bool gameOver = false;   ///< an exit: the bot is free when it gets here
    bool forSpawn = false;   ///< it may begin here
    std::vector<int> cells;  ///< the neighbours, in a fixed order, which decides between equally short ways
};

/// Hexagons in rows, every second row half a cell to the right. Cells count from the upper left.
/// The player builds walls, the bot runs for the five exits on each of three sides, or for the gate above the fourth.
class GameController {
public:
    static constexpr int columns = 9, rows = 11, firstWalls = 8;
    /// The last cell lies beyond the board, out of the finger's reach: walls on exits stay, but never shut all ways.
    static constexpr int gate = columns * rows, size = gate + 1;

    enum class End : uint8_t { none, caught, escaped };
    struct Step {
        int from, to;  ///< the same when it is caught; an edge cell when it escapes
        End end = End::none;
    };

    GameController();
    const Cell& operator[](int cell) const { return cells[static_cast<size_t>(cell)]; }
    int bot() const;
    std::vector<int> weights() const;  ///< the distances of all cells from the bot, over empty ones; -1: out of reach

    int OpenArea() const;  ///< how many exits the bot can still reach

    bool inGame = false, failed = false;
    int step = 0;  ///< walls built in this run, and one more when the bot got out

    void StartGame(engine::Random& random);  ///< walls on exits stay from run to run
    bool wall(int cell);                     ///< false when something stands there, or outside a run
    Step NextStep(engine::Random& random);

private:
    std::vector<Cell> cells;

    std::optional<int> nearestExit(const std::vector<int>& weight) const;
    std::vector<int> GetPath(const std::vector<int>& weight, int finish) const;
    void GameOver(bool escaped);
    Cell& at(int cell) { return cells[static_cast<size_t>(cell)]; }
};

}  // namespace Tovani::Game::Agile::CH
