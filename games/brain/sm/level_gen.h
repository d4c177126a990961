#pragma once
#include "engine/core/random.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Brain::SM {

/// A maze carved into the front layer of an upright wall; y is up. The layers behind it stay solid and need no cells.
class LevelGen {
public:
    enum Cell : char { solid, carved, exploded };
    static constexpr int width = 10;
    static constexpr Index start{width / 2, 1};
    static constexpr int heightOf(int level) { return 8 + 2 * level; }

    LevelGen(int height, engine::Random& random) : height(height), map(width, height) { generateMap(random); }

    int height;
    CellGrid<Cell> map;
    std::vector<Index> route;  ///< the only way to the goal, without the start

    Index goal() const { return route.back(); }
    bool isOpen(Index cell) const { return map.contains(cell) && map[cell] != solid; }
    int highestDeadEnd(Index cell) const;  ///< the top row of the wrong ways that begin there; its own without any
    /// Opens the walls beside a cell, but never the frame, and says which.
    std::vector<Index> explodeBomb(Index cell);

private:
    void generateMap(engine::Random& random);
    bool checkIsValidBlock(Index cell) const;
    std::vector<Index> getValidMoves(Index cell, bool allowDown) const;
    std::vector<Index> getNeighbours(Index cell) const;
};

}  // namespace Tovani::Game::Brain::SM
