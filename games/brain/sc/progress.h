#pragma once
#include "games/brain/sc/rules.h"
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game::Brain::SC {

inline constexpr Name MENU = "VozaveZidoviSelectLevel", MAIN = "VozaveZidoviMain";

GameMode modeOf(const GameUser& user);
void chooseMode(GameUser& user, GameMode mode);
void chooseLevel(GameUser& user, int number);

/// The record's best is the level reached, and the list opens the one after that too.
int nextLevel(const GameUser& user);
int levelsPassed(const GameUser& user);
bool isOpen(const GameUser& user, int number);
int starsOf(int number);
void notePassed(int number, int stars);

}  // namespace Tovani::Game::Brain::SC
