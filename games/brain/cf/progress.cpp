/*
 * Keeps track of what was chosen and passed, and finds the texts and levels that go with it. The
 * choice lives in the user's record, while passes are written to the settings under keys built
 * from the difficulty. currentLevel counts from 0 and indexes the level lines; user.level holds
 * that same index after chooseLevel, but the number counted from 1 after notePassed.
 */
#include "games/brain/cf/progress.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::CF {

using engine::concat;
using engine::settings;

namespace {

std::string levelKey(int difficulty, int level) { return concat("linkdot_", difficulty, "_", level); }
std::string lastPassedKey(int difficulty) { return concat("levelPassed", difficulty); }

}  // namespace

std::vector<std::string> Datas::getData(int difficulty) { return levelLines(concat("linkdots/", difficulty)); }

Localization& texts() {
    static Localization table({"texts/linkdots"});
    return table;
}

// Takes 0 to 4, as chosenDifficulty gives it; the index isn't checked here.
std::string difficultyName(int difficulty) {
    static constexpr Name keys[] = {"btneasy", "btnmedium", "btnadvanced", "btnhard", "btnexpert"};
    return texts().GetString(keys[difficulty]);
}

int chosenDifficulty(const GameUser& user) { return std::clamp(user.number("difficulty"), 0, 4); }

void chooseLevel(GameUser& user, int level) {
    user.level = level;
    user.set("currentLevel", level);
}

std::optional<Level> chosenLevel(const GameUser& user) {
    const auto lines = Datas::getData(chosenDifficulty(user));
    // A negative index becomes a huge unsigned one and so yields no level.
    const auto index = static_cast<std::size_t>(user.number("currentLevel"));
    return index < lines.size() ? Level::read(lines[index]) : std::nullopt;
}

int GetBestLevel(const GameUser& user, int difficulty) {
    static constexpr Name fields[] = {"best_easy_level", "best_medium_level", "best_advanced_level",
                                      "best_expert_level", "best_master_level"};
    return difficulty < 0 || difficulty > 4 ? 0 : user.number(fields[difficulty]);
}

void notePassed(GameUser& user) {
    const int difficulty = user.number("difficulty"), level = user.number("currentLevel");
    settings().setInt(levelKey(difficulty, level), 1);
    // Holds the latest pass, not the highest: replaying index 2 after index 8 turns 9 back into 3.
    settings().setInt(lastPassedKey(difficulty), level + 1);
    settings().save();
    user.level = level + 1;
}

bool isPassed(int difficulty, int level) { return settings().getInt(levelKey(difficulty, level)) == 1; }

int levelPass(int difficulty) { return settings().getInt(lastPassedKey(difficulty)); }

}  // namespace Tovani::Game::Brain::CF
