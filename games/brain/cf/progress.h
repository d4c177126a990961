#pragma once
#include "platform/gameframework/levels/localization.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Brain::CF {

inline constexpr Name DAPPID = "VidirIzoz";
inline constexpr Name HOME = "VidirIzozHome", MENU = "VidirIzozSelectLevel", MAIN = "VidirIzozMain";

struct Datas {
    static std::vector<std::string> getData(int difficulty);  ///< its levels, a line each
};

Localization& texts();
std::string difficultyName(int difficulty);

/// Number of the highest level passed in a difficulty; the one after it is open.
int GetBestLevel(const GameUser& user, int difficulty);
/// Notes the pass of the record's level, in the settings and for the report.
void notePassed(GameUser& user);

}  // namespace Tovani::Game::Brain::CF
