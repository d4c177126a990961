#pragma once
#include <algorithm>
#include <compare>
#include <deque>
#include <span>
#include <type_traits>
#include <vector>

/// Boards of cells for a game's rules; nothing here knows the engine.
///
///     CellGrid<int> bricks(5, 6);
///     auto group = WaveAlgorithm::GetArea(bricks, tapped, [&](int number) { return number == bricks[tapped]; });
///     for (Index cell : group) bricks[cell] = 0;
namespace Tovani::Game {

/// A cell: column and row. Also the step from one cell to another.
struct Index {
    int x = 0, y = 0;
    constexpr Index operator+(Index step) const { return {x + step.x, y + step.y}; }
    constexpr Index operator-(Index step) const { return {x - step.x, y - step.y}; }
    constexpr auto operator<=>(const Index&) const = default;
};

/// The steps to a cell's neighbours, in the order in which a search takes them: it decides the order of what is
/// found, and which of two equally short paths wins. Any array of steps will do.
using Neighbours = std::span<const Index>;
inline constexpr Index aboveBelowLeftRight[]{{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
inline constexpr Index allEightRound[]{{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}};

/// The cells that a shape covers with its anchor there.
inline std::vector<Index> covered(Index anchor, std::vector<Index> shape) {
    for (Index& cell : shape) cell = anchor + cell;
    return shape;
}

template <class T>
class CellGrid {
public:
    CellGrid(int width, int height, const T& each = {}) : columns(width), rows(height), items(width * height, each) {}

    int width() const { return columns; }
    int height() const { return rows; }
    bool contains(Index cell) const { return cell.x >= 0 && cell.x < columns && cell.y >= 0 && cell.y < rows; }
    T& operator[](Index cell) { return items.at(place(cell)); }
    const T& operator[](Index cell) const { return items.at(place(cell)); }
    bool operator==(const CellGrid&) const = default;

    /// Row by row, from (0, 0).
    std::vector<Index> cells() const {
        std::vector<Index> all;
        for (int i = 0; i < columns * rows; ++i) all.push_back({i % columns, i / columns});
        return all;
    }

    /// Whether the whole shape lies on the grid, and on items that are `free`.
    template <class Free>
    bool fits(Index anchor, std::span<const Index> shape, Free free) const {
        return std::ranges::all_of(shape,
                                   [&](Index cell) { return contains(anchor + cell) && free((*this)[anchor + cell]); });
    }

private:
    std::size_t place(Index cell) const { return contains(cell) ? cell.y * columns + cell.x : items.size(); }

    int columns, rows;
    std::conditional_t<std::is_same_v<T, bool>, std::deque<T>, std::vector<T>> items;  // vector<bool> has no bool&
};

/// Searches through the cells whose items a predicate `accepts`. The start's own item is never asked.
namespace WaveAlgorithm {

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

}  // namespace WaveAlgorithm

}  // namespace Tovani::Game
