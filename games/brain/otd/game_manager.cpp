/*
 * Keeps a player's progress as integers in the settings store: a count of passed levels, and a
 * score and stars for each level. The level in play is held only in memory, and cLevel() derives
 * it from the stored count when none is chosen. Both win() and restore() write to the store, and
 * neither of them can lower the count.
 */
#include "games/brain/otd/game_manager.h"

#include "engine/core/capped_sum.h"
#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "games/brain/otd/rules.h"
#include "platform/account/cached_record.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::OTD {

using engine::concat;
using engine::settings;

namespace {

constexpr const char* passedKey = "ZozAdeduVavo_levelPassed";
std::string scoreKey(int level) { return concat("ZozAdeduVavo_levelScore_", level); }
std::string starKey(int level) { return concat("ZozAdeduVavo_levelStar_", level); }

// Negative means undecided: the next cLevel() then picks the first unpassed level, or the last
// level once all are passed.
int chosen = -1;

const AccountOwned owned([] { chosen = -1; });

}  // namespace

std::vector<std::string> Datas::getData() { return levelLines("datas/datas"); }

Localization& texts() {
    static Localization table({"texts/onestroke"});
    return table;
}

int GameManager::cLevel() {
    if (chosen < 0) chosen = std::min(levelPassed(), totalLevel - 1);
    return chosen;
}
void GameManager::setLevel(int level) { chosen = level; }

int GameManager::levelPassed() { return settings().getInt(passedKey); }
void GameManager::restore(int passed) {
    passed = std::min(passed, totalLevel);
    if (passed <= levelPassed()) return;
    // Starts from the old count, so it has to run before the new one is stored. Going from 3 to 5
    // gives three stars to levels 3 and 4 and leaves the stars of 0 to 2 alone.
    for (int level = levelPassed(); level < passed; ++level) settings().setInt(starKey(level), 3);
    settings().setInt(passedKey, passed);
}
int GameManager::score(int level) { return settings().getInt(scoreKey(level)); }
int GameManager::lvStar(int level) { return std::clamp(settings().getInt(starKey(level)), 0, 3); }

int GameManager::bestScore() {
    int sum = 0;
    for (int level = 0; level < totalLevel; ++level) sum = engine::cappedSum(sum, score(level));
    return sum;
}

void GameManager::win(int level, int secondsLeft, int stars) {
    answers.drop(level);
    if (levelPassed() <= level) settings().setInt(passedKey, level + 1);
    if (score(level) < secondsLeft) {
        settings().setInt(scoreKey(level), secondsLeft);
        settings().setInt(starKey(level), std::max(stars, lvStar(level)));  // a restored pass has no score
    }
    settings().save();
}

}  // namespace Tovani::Game::Brain::OTD
