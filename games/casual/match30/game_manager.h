#pragma once
#include <optional>
#include <utility>

#include "games/casual/match30/pieces.h"

namespace Tovani::Game::Casual::match30 {

using GridUnit = std::optional<pentominoColor>;

/// A run: the board, the bar of three pieces, and the waits between a landing and what follows it.
class GameManager {
public:
    static constexpr int slots = 3;
    static constexpr float endCheckDelay = 0.5f, gameOverDelay = 0.5f;

    struct Group {
        pentominoColor color;
        std::vector<Index> cells;
    };
    enum class Event : uint8_t { none, BarHasBeenRefilled, nothingFits, GameOver };

    explicit GameManager(engine::Random& random, Tunables tunables = {});

    Tunables tunables;
    CellGrid<GridUnit> gridUnitList;
    std::array<std::optional<PentominoHolder>, slots> pentominoHolderList;
    int score = 0;

    /// The cell that a first unit at this place, counted in cells, takes: the nearest, if it is less than one away.
    std::optional<Index> nearestGrid(float column, float row) const;
    bool fits(const PentominoHolder& piece, Index first) const;
    bool fitsSomehow(PentominoHolder piece) const;  ///< anywhere, in any of its turns
    /// Lands a piece of the bar and gives the groups that it has cleared; none when it doesn't fit.
    std::optional<std::vector<Group>> CheckAndSnap(int slot, Index first);
    bool CheckEndGame() const;
    Event advance(float seconds);
    void ClearAll();

private:
    enum class Wait : uint8_t { none, refill, endCheck, gameOver };
    void wait(Wait what, float seconds) { waiting = what, left = seconds; }
    void GeneratePentominoHolder();
    std::vector<Group> CheckGetPoint(const std::vector<Index>& gridUnitHasChanged);

    engine::Random* random;
    // One at a time: the end check of an earlier landing must not meet the bar while it is empty.
    Wait waiting = Wait::refill;
    float left = 0;
};

}  // namespace Tovani::Game::Casual::match30
