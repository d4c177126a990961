#pragma once
#include "games/brain/cp/rules.h"

namespace Tovani::Game::Brain::CP {

/// Of the solved board, so that one that is only shuffled otherwise is no new one.
inline std::string keyOf(const Board& board) {
    CellGrid<int> solved(board.width(), board.height());
    for (Index cell : board.cells()) {
        const Node& node = board[cell];
        solved[cell] = turnedClockwise(node.openings(), node.angle / 90) | node.isStartNode << 4 | node.isGoalNode << 5;
    }
    return shapeKey(solved);
}

}  // namespace Tovani::Game::Brain::CP
