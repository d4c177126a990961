#pragma once
#include "games/puzzles/diamondclassic/board.h"

namespace Tovani::Game::DiamondClassic {

/// Finds a move on a snapshot of the colours: for the hint, and to know that there is one.
class Supporter {
public:
    explicit Supporter(const Board& board);
    std::optional<Move> MoveSupportObjects() const;         ///< the first by column, then by row
    std::optional<Move> positionChecker(Index cell) const;  ///< the first that completes this jewel's line

private:
    int colour(Index cell) const { return virtualjewel.contains(cell) ? virtualjewel[cell] : -1; }
    std::optional<Move> pairChecker(Index cell, Index step) const;
    std::optional<Move> JumpChecker(Index cell) const;

    CellGrid<int> virtualjewel{columns, rows, -1};  // -1: nothing that could be moved
};

}  // namespace Tovani::Game::DiamondClassic
