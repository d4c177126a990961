#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/kit/grid.h"

namespace Tovani::Game::DiamondClassic {

constexpr int columns = 7, rows = 9;

/// Cell values, row 0 at the bottom. 0 is a hole, 1 to 3 are layers to clear; under an overlay the layers are the
/// tens, and the units say which overlay it is.
struct Map : CellGrid<int> {
    static constexpr int lock = 4, ice = 5;
    explicit Map(int each = 0) : CellGrid(DiamondClassic::columns, DiamondClassic::rows, each) {}

    bool isCell(Index cell) const { return contains(cell) && (*this)[cell] > 0; }
    bool isCovered(Index cell) const { return contains(cell) && (*this)[cell] > 9; }
    bool isLock(Index cell) const { return (*this)[cell] % 10 == lock; }
    int layers(Index cell) const { return isCovered(cell) ? (*this)[cell] / 10 : (*this)[cell]; }

    int MinCell(int x) const;  ///< the lowest row of the column that has a cell, or -1
    int MaxCell(int x) const;
    bool ColumnNull(int x) const { return MinCell(x) < 0; }
    int topLock(int x) const;  ///< its row, or -1

    std::string text() const;
    static std::optional<Map> read(std::string_view text);  ///< none of a broken one
};

namespace CellScript {
std::optional<Map> mapReader(std::string_view mapname);
}

}  // namespace Tovani::Game::DiamondClassic
