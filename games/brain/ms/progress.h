#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::MS {

inline constexpr Name SELECTLEVEL = "ZadezuVoruvoziSelectLevel", MAIN = "ZadezuVoruvoziMain", MAP = "ZadezuVoruvoziMap";

void chooseLevel(GameUser& user, int level);
void LoadLevel(Shell& shell, int level);

int LevelUnlock(const GameUser& user);  ///< the highest open level
int bestStars(int level);
int latestStars(int level);  ///< what the map shows
void LevelComplete(int level, int stars);

}  // namespace Tovani::Game::Brain::MS
