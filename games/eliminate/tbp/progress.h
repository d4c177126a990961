#pragma once

#include "games/eliminate/tbp/rules.h"
#include "platform/gameframework/record/game_record.h"

/// The player's way through the game, kept in its record and in the settings.
namespace Tovani::Game::Eliminate::TBP {

inline constexpr int NUM_WORLD = 4;

GameRecord& record();

/// Chosen before the board's scene begins.
void setGameMode(GameMode mode);
bool isClassicMode();
void setCurrentLevel(int level);
int currentLevel();

int getDifficulty();
void setDifficulty(int value);

// The ladder of levels in worlds; all count from 1.
int getNumLevels(int world);
int getTotalLevels();
int numberOf(int world, int level);

/// A level's stars never go down.
int getNumStar(int world, int level);
int getNumStar(int number);
void setNumStar(int number, int stars);
int totalStars();

}  // namespace Tovani::Game::Eliminate::TBP
