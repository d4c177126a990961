#pragma once
#include "games/brain/ub/rules.h"
#include "platform/gameframework/shell.h"

/// Worlds and levels are counted from 1.
namespace Tovani::Game::Brain::UB {

constexpr Name MENU = "DuzadazAzeSelectLevel", MAIN = "DuzadazAzeMain";

namespace Const {
constexpr int WORLDS = 4, WORLD_LEVELS = 64;
constexpr const char* WORLD_NAMES[WORLDS] = {"Beginner", "Advanced", "Master", "Expert"};
constexpr int UNLOCK_STAR[WORLDS] = {0, 80, 150, 200};
}  // namespace Const

/// The progress, in the enciphered store.
namespace LevelController {
void restore(const GameUser& user);  ///< on a new phone the levels are those that the record counts
int GetUnlockWorld();
int countStarsAndUnlockWorlds();  ///< gives the stars of all worlds
int GetUnlockLevel(int world);    ///< 65 once the last is passed
int GetCurrentLevel(int world);
int GetNumStarInWorld(int world, int level, int otherwise = 0);
int starsOfWorld(int world);
int GetBestMove(int world, int level, int otherwise);
/// Opens the next level, and keeps the most stars and the fewest moves.
void SetInfo(int world, int level, int move, int stars);
}  // namespace LevelController

int currentWorld(Shell& shell);
void chooseLevel(Shell& shell, int level);  ///< of that world

engine::Json LoadLevelJson(int world, int level);
/// The very first level stands in for one that is missing or broken.
std::optional<Level> loadLevel(int world, int level);

}  // namespace Tovani::Game::Brain::UB
