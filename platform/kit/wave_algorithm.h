#pragma once
#include "platform/kit/grid.h"

/// Searches through the cells whose items a predicate `accepts`. The start's own item is never asked.
///
///     CellGrid<int> bricks(5, 6);
///     auto group = WaveAlgorithm::GetArea(bricks, tapped, [&](int number) { return number == bricks[tapped]; });
///     for (Index cell : group) bricks[cell] = 0;
namespace Tovani::Game::WaveAlgorithm {

template <class T>
std::vector<Index> GetAdjacentOnes(const CellGrid<T>& grid, Index cell, Neighbours order = aboveBelowLeftRight) {
    std::vector<Index> inside;
    for (Index step : order)
        if (grid.contains(cell + step)) inside.push_back(cell + step);
    return inside;
}

/// The start and all that hangs together with it, the nearest first.
template <class T, class Accepts>
std::vector<Index> GetArea(const CellGrid<T>& grid, Index start, Accepts accepts,
                           Neighbours order = aboveBelowLeftRight) {
    CellGrid<char> seen(grid.width(), grid.height());
    seen[start] = true;
    std::vector<Index> area{start};
    for (std::size_t i = 0; i < area.size(); ++i)
        for (Index step : order)
            if (const Index next = area[i] + step; grid.contains(next) && !seen[next] && accepts(grid[next])) {
                seen[next] = true;
                area.push_back(next);
            }
    return area;
}

/// The same cells in the order of a walk that follows each branch to its end before it takes the next.
template <class T, class Accepts>
std::vector<Index> GetAreaDepthFirst(const CellGrid<T>& grid, Index start, Accepts accepts,
                                     Neighbours order = aboveBelowLeftRight) {
    CellGrid<char> seen(grid.width(), grid.height());
    std::vector<Index> area;
    const auto visit = [&](const auto& deeper, Index cell) -> void {
        seen[cell] = true;
        area.push_back(cell);
        for (Index step : order)
            if (const Index next = cell + step; grid.contains(next) && !seen[next] && accepts(grid[next]))
                deeper(deeper, next);
    };
    visit(visit, start);
    return area;
}

/// A shortest way, both ends included; empty when there is none.
template <class T, class Accepts>
std::vector<Index> GetPath(const CellGrid<T>& grid, Index start, Index target, Accepts accepts,
                           Neighbours order = aboveBelowLeftRight) {
    const std::vector<Index> area = GetArea(grid, start, accepts, order);
    if (std::ranges::find(area, target) == area.end()) return {};
    std::vector<Index> path{target};
    // A cell was reached from the earliest one that has it for a neighbour.
    while (path.back() != start)
        path.push_back(*std::ranges::find_if(
            area, [&](Index from) { return std::ranges::find(order, path.back() - from) != order.end(); }));
    std::ranges::reverse(path);
    return path;
}

}  // namespace Tovani::Game::WaveAlgorithm
