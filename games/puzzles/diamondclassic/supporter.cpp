/*
 * Searches a grid of colours for a swap that makes a line or sets off a colour bomb. For each cell
 * positionChecker first extends a pair and then tries the gap beside two diagonal neighbours. The
 * grid is copied in the constructor, so a Supporter doesn't see what the board does afterwards.
 */
#include "games/puzzles/diamondclassic/supporter.h"

namespace Tovani::Game::DiamondClassic {

Supporter::Supporter(const Board& board) {
    for (Index cell : board.map.cells())
        if (board.JewelList[cell] && !board.map.isCovered(cell)) virtualjewel[cell] = board.JewelList[cell]->type;
}

std::optional<Move> Supporter::MoveSupportObjects() const {
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y < rows; ++y)
            if (auto move = positionChecker({x, y})) return move;
    return {};
}

std::optional<Move> Supporter::positionChecker(Index cell) const {
    if (colour(cell) < 0) return {};
    if (colour(cell) == colourBomb) {
        // Another colour bomb will do as a partner, but the star won't.
        for (Index step : {Index{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
            if (const int other = colour(cell + step); other >= 0 && other != starPiece) return Move{cell, cell + step};
        return {};
    }
    for (Index step : {Index{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
        if (auto move = pairChecker(cell, step)) return move;
    return JumpChecker(cell);
}

// A third jewel for the cell beyond a pair.
std::optional<Move> Supporter::pairChecker(Index cell, Index step) const {
    // For a pair at (2, 0) and (3, 0), beyond is (4, 0), and the third may come from (4, -1), (4,
    // 1) or (5, 0).
    const Index beyond = cell + step + step, side{std::abs(step.y), std::abs(step.x)};
    if (colour(cell + step) != colour(cell) || colour(beyond) < 0) return {};
    for (Index third : {beyond - side, beyond + side, beyond + step})
        if (colour(third) == colour(cell)) return Move{beyond, third};
    return {};
}

// Into the gap between two diagonal neighbours.
std::optional<Move> Supporter::JumpChecker(Index cell) const {
    constexpr Index corners[]{{-1, -1}, {1, 1}, {1, -1}, {-1, 1}};
    for (int i = 0; i < 4; ++i)
        for (int j = i + 1; j < 4; ++j) {
            // Corners (-1, -1) and (1, -1) have their gap at (0, -1). Opposite corners add up to
            // 0, which gives the cell itself and is ruled out below.
            const Index sum = corners[i] + corners[j], gap = cell + Index{sum.x / 2, sum.y / 2};
            const bool alike = colour(cell + corners[i]) == colour(cell) && colour(cell + corners[j]) == colour(cell);
            if (alike && gap != cell && colour(gap) >= 0) return Move{cell, gap};
        }
    return {};
}

}  // namespace Tovani::Game::DiamondClassic
