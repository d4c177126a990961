#pragma once
#include <algorithm>
#include <compare>
#include <deque>
#include <span>
#include <type_traits>
#include <vector>

/// Boards of cells for a game's rules; nothing here knows the engine.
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

}  // namespace Tovani::Game
