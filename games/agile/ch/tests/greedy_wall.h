#pragma once
#include <cmath>

#include "games/agile/ch/rules.h"

namespace Tovani::Game::Agile::CH {

/// Builds where it puts the exits farthest away, without thinking of the next move.
inline int greedyWall(const GameController& board) {
    int best = -1;
    double least = 1e9;
    for (int i = 0; i < GameController::gate; ++i) {
        GameController tried = board;
        if (!tried.wall(i)) continue;
        auto way = tried.weights();
        double exposed = 0;
        for (int c = 0; c < GameController::size; ++c)
            if (int d = way[static_cast<size_t>(c)]; d > 0) exposed += tried[c].gameOver ? std::pow(3.0, -d) : 1e-6;
        if (exposed < least) least = exposed, best = i;
    }
    return best;
}

}  // namespace Tovani::Game::Agile::CH
