/*
 * Keeps level progress in the settings. LevelComplete() writes what LevelUnlock() and the two star
 * readers return, with stars held within 0 to 3.
 */
#include "games/brain/ms/progress.h"

#include "engine/data/settings.h"
#include "games/brain/ms/level_map.h"
#include "platform/gameframework/levels/current_level.h"

namespace Tovani::Game::Brain::MS {

using engine::concat, engine::settings;

void chooseLevel(GameUser& user, int level) {
    setCurrentLevel(user, level);
    settings().setInt("LevelCurrent", level);
}

void LoadLevel(Shell& shell, int level) {
    chooseLevel(shell.user(), level);
    shell.leave(MAIN);
}

int LevelUnlock(const GameUser& user) {
    // The further of the two records wins: a best_level of 12 opens 13 even if the setting is
    // lower.
    return std::clamp(std::max(settings().getInt("LevelUnlock"), user.best_level + 1), 1, levelCount);
}

int bestStars(int level) { return std::clamp(settings().getInt(concat("ZadezuVoruvozi_Star_", level)), 0, 3); }
int latestStars(int level) { return std::clamp(settings().getInt(concat("Star", level)), 0, 3); }

// The best stars and the open level can only rise, while the latest stars are overwritten even by
// a worse result.
void LevelComplete(int level, int stars) {
    settings().setInt(concat("ZadezuVoruvozi_Star_", level), std::max(stars, bestStars(level)));
    settings().setInt(concat("Star", level), stars);
    settings().setInt("LevelUnlock", std::max(level + 1, settings().getInt("LevelUnlock")));
}

}  // namespace Tovani::Game::Brain::MS
