/*
 * Carves a random maze in two passes over one grid: first a route that never goes down, from the
 * start to the top row, then blind branches off its cells. Both passes pick from the same valid
 * moves, which keeps the passages a tree.
 */
#include "games/brain/sm/level_gen.h"

#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Brain::SM {

namespace {
constexpr Index rightLeftUpDown[]{{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
}

void LevelGen::generateMap(engine::Random& random) {
    const auto carveFrom = [&](Index& cell, bool allowDown) {
        auto moves = getValidMoves(cell, allowDown);
        if (moves.empty()) return false;
        cell = random.pick(moves);
        map[cell] = carved;
        return true;
    };
    map[start] = carved;
    // Nothing above this walk is carved yet, so the step up is open to it at every cell and the
    // loop ends only at the goal.
    for (Index cell = start; cell.y < height - 1 && carveFrom(cell, false);) route.push_back(cell);
    // Branches stop at row height - 2, so the goal stays the only opening in the top row.
    for (Index cell : route)
        while (cell.y < height - 2 && carveFrom(cell, true)) {
        }
}

bool LevelGen::checkIsValidBlock(Index cell) const {
    if (cell.x < 1 || cell.x > width - 2 || cell.y < 1 || cell.y > height - 1 || isOpen(cell)) return false;
    // The one open neighbour allowed is the cell the walk comes from; a second would close a loop
    // and make another way round.
    return std::ranges::count_if(rightLeftUpDown, [&](Index step) { return isOpen(cell + step); }) < 2;
}

std::vector<Index> LevelGen::getValidMoves(Index cell, bool allowDown) const {
    std::vector<Index> moves;
    for (Index step : rightLeftUpDown)
        if ((allowDown || step.y >= 0) && checkIsValidBlock(cell + step)) moves.push_back(cell + step);
    return moves;
}

std::vector<Index> LevelGen::getNeighbours(Index cell) const {
    std::vector<Index> inside;
    for (Index step : rightLeftUpDown)
        if (const Index next = cell + step; next.x >= 1 && next.x < width - 1 && next.y >= 1 && next.y < height - 1)
            inside.push_back(next);
    return inside;
}

int LevelGen::highestDeadEnd(Index cell) const {
    CellGrid<Cell> aside = map;
    // A solid route keeps the flood from running along it into other branches.
    for (Index right : route) aside[right] = solid;
    const auto wrong = WaveAlgorithm::GetArea(aside, cell, [](Cell item) { return item != solid; });
    return std::ranges::max(wrong, {}, &Index::y).y;
}

std::vector<Index> LevelGen::explodeBomb(Index cell) {
    std::vector<Index> walls = getNeighbours(cell);
    std::erase_if(walls, [this](Index next) { return isOpen(next); });
    for (Index wall : walls) map[wall] = exploded;
    return walls;
}

}  // namespace Tovani::Game::Brain::SM
