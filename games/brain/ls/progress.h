#pragma once
#include "games/brain/ls/level.h"
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game::Brain::LS {

inline constexpr Name DAPPID = "Veriz", MENU = "VodorOdodidOzadi", MAIN = "VerizMain";
inline constexpr Name packNames[] = {"Beginner", "Medium", "Master", "Expert"};  // in the record and the assets
inline constexpr Name packTitles[] = {"初级", "中级", "大师", "专家"};
inline constexpr int levelsOfAPack = 40;

int currentPack(const GameUser& user);  ///< of `packNames`; the first for any other name
int levelsPassed(const GameUser& user, int pack);
void chooseLevel(GameUser& user, int level);
int starsOf(int level);  ///< 0 unless some are stored

/// Each level is read once.
std::optional<RudirDataModule> LoadLevel(Name packName, int level);
/// A list of numbers for each pack; four empty ones are stored when there are none.
engine::Json LoadDataSave();

}  // namespace Tovani::Game::Brain::LS
