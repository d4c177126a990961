#pragma once
#include "platform/kit/grid.h"

namespace Tovani::Game {

/// Numbered bricks that merge with their equal neighbours and fall; 0 is an empty cell, row 0 the lowest.
class BrickField : public CellGrid<int> {
public:
    using CellGrid::CellGrid;

    struct Group {
        Index cell;                             ///< of the brick that stays
        std::vector<std::vector<Index>> paths;  ///< of the others, from their own cells to that one
        int size() const { return static_cast<int>(paths.size()) + 1; }
    };
    struct Fall {
        Index from, to;
    };

    std::vector<Index> groupOf(Index cell) const;  ///< an empty cell is a group of one
    bool hasGroup() const;
    int highest() const;

    /// One pass: the group of each of the cells is drawn into it. The brick there keeps its number for now.
    std::vector<Group> Merge(const std::vector<Index>& into);
    std::vector<Fall> Normalize();  ///< gravity, column by column
};

}  // namespace Tovani::Game
