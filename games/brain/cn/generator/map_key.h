/*
 * Makes the key by which the generator identifies a candidate map.
 */
#pragma once
#include "games/brain/cn/rules.h"
#include "platform/kit/openings.h"

namespace Tovani::Game::Brain::CN {

inline std::string keyOf(const ObjectMap& map) {
    CellGrid<int> board(map.size, map.size);
    // A blocked cell, -1, becomes 0; a plain open one becomes 16, and number 3 becomes 64.
    for (int entry = 0; entry < map.size * map.size; ++entry) board[map.cellOf(entry)] = (map.listMap[entry] + 1) << 4;
    return shapeKey(board);
}

}  // namespace Tovani::Game::Brain::CN
