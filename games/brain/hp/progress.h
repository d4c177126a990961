#pragma once
#include "games/brain/hp/level.h"
#include "platform/gameframework/shell.h"

/// Worlds and levels are counted from 1.
namespace Tovani::Game::Brain::HP {

constexpr Name HOME = "DuriZezovuHome", MENU = "DuriZezovuSelectLevel", MAIN = "DuriZezovuMain";

/// The first that isn't passed; 61 after the last. The record counts too, since only that comes along to a new phone.
int GetUnlockLevel(Shell& shell, int world);
void SetUnlockLevel(int world, int level);  ///< it only rises
std::string GetLevelData(int world, int level);
void SetLevelData(int world, int level, std::string_view text);

int chosenWorld(Shell& shell);

int hintCount(Shell& shell);
void AddHint(Shell& shell, int delta);
void openShop(Shell& shell);

}  // namespace Tovani::Game::Brain::HP
