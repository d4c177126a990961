#pragma once
#include "app/play/virtual_player.h"
#include "platform/kit/sliding/board.h"

namespace app {

/// The squares whose pieces are to be moved, one after another: row by row, the last two rows column by column.
std::vector<int> slidingSolution(Tovani::Game::SlidingBoard board);

/// Puts the scene's `SlidingTable` in order by touch.
void solveSlidingTable(VirtualPlayer& player);

}  // namespace app
