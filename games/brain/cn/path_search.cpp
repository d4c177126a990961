/*
 * Searches depth first for a path over all open cells, keeping the cells still to visit as bits of
 * one 64-bit number. Two tests save time: a count of chessboard colours before the search, and a
 * check at each step that the rest can still be covered.
 */
#include "games/brain/cn/path_search.h"

#include <bit>

namespace Tovani::Game::Brain::CN {

namespace {

// Sets of cells: a bit each, eight to a row.
using Cells = uint64_t;
// The column masks keep sideways shifts from wrapping into the neighbouring row.
constexpr Cells firstColumn = 0x0101010101010101, lastColumn = firstColumn << 7, darkSquares = 0xAA55AA55AA55AA55;

Cells bitOf(Index cell) { return Cells{1} << (cell.x * 8 + cell.y); }

bool mayBeCovered(Cells open, Cells head) {
    const Cells all = open | head, left = (all & ~firstColumn) >> 1, right = (all & ~lastColumn) << 1, up = all >> 8,
                down = all << 8;
    // Passable cells have at least two neighbours among the open cells and the head. An open cell
    // with fewer can be just the path's end, so two of them rule the branch out.
    const Cells passable = (left & right) | (up & down) | ((left | right) & (up | down));
    if (std::popcount(open & ~passable) > 1) return false;
    // Spreads from the head through open cells until nothing is added; a cell not reached is cut
    // off.
    Cells reached = head;
    for (Cells before = 0; before != reached;) {
        before = reached;
        reached |= ((before & ~firstColumn) >> 1 | (before & ~lastColumn) << 1 | before >> 8 | before << 8) & open;
    }
    return reached == all;
}

}  // namespace

std::vector<Index> PathSearch::from(Index start) {
    Cells open = 0;
    for (int entry = 0; entry < map.size * map.size; ++entry)
        if (map.listMap[entry] >= 0) open |= bitOf(map.cellOf(entry));
    listA.clear();
    demNext = 0;
    // A path changes between the colours of a chessboard with every step.
    const Cells startColour = bitOf(start) & darkSquares ? darkSquares : ~darkSquares;
    // With 13 open cells the start's colour must have 7, with 12 it must have 6; otherwise the
    // result stays empty.
    if (std::popcount(open & startColour) == (std::popcount(open) + 1) / 2) Next(start, open, 1);
    return listA;
}

std::vector<Index> PathSearch::solve() {
    // The map must contain a 1.
    return from(map.cellOf(static_cast<int>(std::ranges::find(map.listMap, 1) - map.listMap.begin())));
}

bool PathSearch::Next(Index cell, uint64_t open, int number) {
    const int value = map.listMap[cell.x * map.size + cell.y];
    // A numbered cell is entered only when its number is due. Past the visit limit every further
    // call fails, so the search unwinds and leaves listA empty.
    if ((value > 0 && value != number) || ++demNext > visitLimit) return false;
    open &= ~bitOf(cell);
    listA.push_back(cell);
    if (open == 0) return true;
    auto order = steps;
    if (chance) chance->shuffle(order);
    if (mayBeCovered(open, bitOf(cell)))
        for (Index step : order) {
            const Index next = cell + step;
            const bool inside = next.x >= 0 && next.y >= 0 && next.x < map.size && next.y < map.size;
            // The number due rises after a numbered cell and stays the same after a plain one.
            if (inside && (open & bitOf(next)) && Next(next, open, number + (value > 0))) return true;
        }
    listA.pop_back();
    return false;
}

}  // namespace Tovani::Game::Brain::CN
