#pragma once
#include "games/brain/cf/rules.h"
#include "platform/gameframework/levels/localization.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Brain::CF {

inline constexpr Name MENU = "VidirIzozSelectLevel", MAIN = "VidirIzozMain";

struct Datas {
    static std::vector<std::string> getData(int difficulty);  ///< its levels, a line each
};

Localization& texts();
std::string difficultyName(int difficulty);

int chosenDifficulty(const GameUser& user);
void chooseLevel(GameUser& user, int level);             ///< by its index
std::optional<Level> chosenLevel(const GameUser& user);  ///< none when it can't be read

/// Number of the highest level passed in a difficulty; the one after it is open.
int GetBestLevel(const GameUser& user, int difficulty);
/// Notes the pass of the record's level, in the settings and for the report.
void notePassed(GameUser& user);
// What those settings hold.
bool isPassed(int difficulty, int level);
int levelPass(int difficulty);  ///< the number of the level last passed

}  // namespace Tovani::Game::Brain::CF
