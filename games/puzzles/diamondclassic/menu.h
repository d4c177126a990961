#pragma once
#include "games/puzzles/diamondclassic/board.h"

namespace Tovani::Game::DiamondClassic {

/// The level's clock, the classic bar, and the end.
namespace Menu {
void update(Board& board);
void timeinc(Board& board, float seconds);  ///< runs up quickly, to 200 s at most
}  // namespace Menu

namespace Effect {
constexpr int pointsOf(int comboStep) { return 10 * comboStep + 10; }
void SpawnNumber(Board& board, Vec2 at);  ///< scores one destroyed jewel
}  // namespace Effect

namespace EffectTimer {
void start(Board& board);  ///< the combo ends with the first tick in which nothing scored
}

constexpr int levelsInWorld = 99, worldCount = 3, levelCount = worldCount * levelsInWorld;
constexpr int worldOf(int level) { return std::min((level - 1) / levelsInWorld, worldCount - 1); }
constexpr int shownNumber(int level) { return level - levelsInWorld * worldOf(level); }
constexpr float levelTime(int level) { return 120 + 40 * float(worldOf(level)); }
constexpr int timeBonus(float secondsLeft) { return 500 * int(secondsLeft); }
constexpr int starsOf(int64_t score) { return score <= 60000 ? 1 : score <= 80000 ? 2 : 3; }

}  // namespace Tovani::Game::DiamondClassic
