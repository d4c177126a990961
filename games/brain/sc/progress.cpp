/*
 * Keeps progress in two places. The user's record holds the mode and the current level, while the
 * settings hold the lists of solved and starred levels, the highest one solved and the stars of
 * each. notePassed() writes to the settings, and nextLevel() and isOpen() weigh them against the
 * record's best level.
 */
#include "games/brain/sc/progress.h"

#include "engine/core/capped_sum.h"
#include "engine/data/settings.h"
#include "platform/gameframework/levels/current_level.h"

namespace Tovani::Game::Brain::SC {

using engine::concat, engine::settings;

namespace {

constexpr Name solvedKey = "VozaveZidovi_LevelSolved", hasStarKey = "VozaveZidovi_LevelHasStar",
               maxSolvedKey = "VozaveZidovi_MaxLevelSolved";

std::string starsKey(int number) { return concat("Durizav_level_", number, "_stars"); }
bool isListed(Name key, int number) {
    // Whole pieces are compared, so 1 isn't found in "11;21;".
    return std::ranges::count(LevelManager::pieces(settings().getText(key)), concat(number));
}
bool IsTheLevelSolved(int number) { return isListed(solvedKey, number); }
bool IsTheLevelHasStar(int number) { return isListed(hasStarKey, number); }

void CheckAndSaveLevel(Name key, int number) {
    if (!isListed(key, number)) settings().setText(key, concat(settings().getText(key), number, ";"));
}

}  // namespace

GameMode modeOf(const GameUser& user) { return user.number("_game_mode") == 1 ? GameMode::Endless : GameMode::Quest; }
void chooseMode(GameUser& user, GameMode mode) { user.set("_game_mode", static_cast<int>(mode)); }

void chooseLevel(GameUser& user, int number) {
    chooseMode(user, GameMode::Quest);
    setCurrentLevel(user, number);
}

int nextLevel(const GameUser& user) {
    // With a best level of 4 and 6 as the highest solved, this is 7; with nothing stored it is 1.
    return std::max({1, user.best_level, engine::cappedSum(settings().getInt(maxSolvedKey), 1)});
}

int levelsPassed(const GameUser& user) { return std::min(nextLevel(user) - 1, levelCount); }

bool isOpen(const GameUser& user, int number) {
    return number <= user.best_level + 1 || number == nextLevel(user) || IsTheLevelSolved(number);
}

int starsOf(int number) {
    // The stored number counts only for a level in the star list, and is held to 0 to 3.
    return IsTheLevelHasStar(number) ? std::clamp(settings().getInt(starsKey(number)), 0, 3) : 0;
}

void notePassed(int number, int stars) {
    CheckAndSaveLevel(solvedKey, number);
    settings().setInt(maxSolvedKey, std::max(number, settings().getInt(maxSolvedKey)));
    // A pass without stars leaves earlier stars as they are.
    if (stars == 0) return;
    CheckAndSaveLevel(hasStarKey, number);
    settings().setInt(starsKey(number), stars);
}

}  // namespace Tovani::Game::Brain::SC
