/*
 * Keeps what outlives a single run: the chosen size, the best levels, the highest open level, the
 * sound switch and whether the help was shown. Some of it lives in the user's record, the rest in
 * the settings of the device under keys of their own. Maps are read here too, one line a level.
 */
#include "games/brain/cn/progress.h"

#include "engine/data/settings.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/kit/shared_switches.h"

namespace Tovani::Game::Brain::CN {

using engine::concat;
using engine::settings;

int GetMap(GameUser& user) {
    if (std::ranges::count(sizes, user.number("map")) == 0) user.set("map", sizes[0]);
    return user.number("map");
}

int GetBestLevel(const GameUser& user, int size) {
    const Name field = size == 4 ? "best_easy_level" : size == 6 ? "best_medium_level" : "best_advanced_level";
    return std::clamp(user.number(field), 0, levelsOfASize);
}

std::string sizeName(int size) { return concat(size, " × ", size); }

std::optional<ObjectMap> getObjectMap(int size, int index) {
    const auto lines = levelLines(concat("Data/Map", size));
    for (int line : {index, 0}) {
        if (line >= 0 && line < std::ssize(lines))
            if (auto map = ObjectMap::read(lines[line], size)) return map;
        engine::logWarning("no map of size ", size, " in line ", line);
    }
    return {};
}

void Settings::notePassed(int size, int level) {
    const std::string key = concat("RizererIderozoMaxlevel", size);
    const int highest = settings().getInt(key, 1);
    // Passing level 5 when 5 is the highest opens 6; passing 3 again leaves it at 5.
    settings().setInt(key, level >= highest && highest < levelsOfASize ? level + 1 : highest);
}

void Settings::keepSound(Shell& shell) {
    constexpr const char* key = "RizererIderozoSound";
    if (!settings().has(key)) settings().setInt(key, shell.user().sound > 0);
    shell.canvas().add<SharedSwitches>(shell, SharedSwitches::soundUnder(key));
}

bool Settings::ShowTutorial() {
    constexpr Name key = "RizererIderozoTutorial";
    if (settings().getInt(key) >= 1) return false;
    // Marked as shown on asking, so a caller that gets true has to show the help.
    settings().setInt(key, 1);
    settings().save();
    return true;
}

}  // namespace Tovani::Game::Brain::CN
