#pragma once

namespace Tovani::Game::BlockPuzzle {

namespace DateTimeManager {
/// Notes today as the day of this visit, and gives the whole days since the last one.
int UpdateDateData();
}  // namespace DateTimeManager

}  // namespace Tovani::Game::BlockPuzzle
