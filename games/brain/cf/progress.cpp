#include "games/brain/cf/progress.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::CF {

using engine::concat;
using engine::settings;

std::vector<std::string> Datas::getData(int difficulty) { return levelLines(concat("linkdots/", difficulty)); }

Localization& texts() {
    static Localization table({"texts/linkdots"});
    return table;
}

std::string difficultyName(int difficulty) {
    static constexpr Name keys[] = {"btneasy", "btnmedium", "btnadvanced", "btnhard", "btnexpert"};
    return texts().GetString(keys[difficulty]);
}

int GetBestLevel(const GameUser& user, int difficulty) {
    static constexpr Name fields[] = {"best_easy_level", "best_medium_level", "best_advanced_level",
                                      "best_expert_level", "best_master_level"};
    return difficulty < 0 || difficulty > 4 ? 0 : user.number(fields[difficulty]);
}

void notePassed(GameUser& user) {
    const int difficulty = user.number("difficulty"), level = user.number("currentLevel");
    settings().setInt(concat("linkdot_", difficulty, "_", level), 1);
    settings().setInt(concat("levelPassed", difficulty), level + 1);
    settings().save();
    user.level = level + 1;
}

}  // namespace Tovani::Game::Brain::CF
