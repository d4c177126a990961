#pragma once
#include "games/puzzles/diamondclassic/board.h"

namespace Tovani::Game::DiamondClassic {

namespace JewelSpawn {
/// Deals anew until there is a move; the star piece keeps its cell. A board that never has one is lost.
void Respawn(Board& board);
}  // namespace JewelSpawn

/// Falling and refill.
namespace Process {
void move(Board& board, Jewel& jewel);  ///< one frame of its fall or swap
void DropTimerCd(Board& board);         ///< when the last clearing is over: drop, refill, and the star if it is due
}  // namespace Process

}  // namespace Tovani::Game::DiamondClassic
