/*
 * Keeps unlocked levels, stars and fewest moves per world in stored values, and reads the level
 * files. A won level goes in through SetInfo, which opens only the next level;
 * countStarsAndUnlockWorlds then has to run to turn the stars into open worlds. The getters for
 * levels and stars clamp what they read, so a spoilt value can't lead out of range.
 */
#include "games/brain/ub/progress.h"

#include "engine/core/log.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/kit/world_store.h"

namespace Tovani::Game::Brain::UB {

using engine::concat;

namespace {

using Stored = StoredValue<int>;
constexpr Game::LevelController worlds{"UBB_"};
Stored numStar(int world, int level, int otherwise) {
    return {concat("UBB_num_star_level_", world, "_", level), otherwise};
}
Stored bestMove(int world, int level, int otherwise) {
    // The world's number enters the key only from world 2 on, so level 7 of world 2 ends in "2_7".
    return {concat("UBB_best_move_level_", world == 1 ? "" : concat(world, "_"), level), otherwise};
}

}  // namespace

namespace LevelController {

void restore(const GameUser& user) {
    constexpr Name bests[] = {"best_beginner_level", "best_advanced_level", "best_master_level", "best_expert_level"};
    for (int world = 1; world <= Const::WORLDS; ++world) {
        const int passed = std::min(user.number(bests[world - 1]), Const::WORLD_LEVELS);
        // The record tells how many levels were passed but not their stars, so each level it adds
        // gets three. With level 1 unlocked and 3 passed, levels 1 to 3 are filled and 4 is
        // opened; a record behind the store changes nothing.
        for (int level = GetUnlockLevel(world); level <= passed; ++level) numStar(world, level, 0).raiseTo(3);
        if (passed >= GetUnlockLevel(world)) worlds.unlockedLevel(world).setValue(passed + 1);
    }
}

int GetUnlockWorld() { return worlds.unlockedWorld().getValue(); }
int GetUnlockLevel(int world) { return std::clamp(worlds.unlockedLevel(world).getValue(), 1, Const::WORLD_LEVELS + 1); }
int GetCurrentLevel(int world) { return std::clamp(worlds.currentLevel(world).getValue(), 1, Const::WORLD_LEVELS); }
int GetNumStarInWorld(int world, int level, int otherwise) {
    return std::clamp(numStar(world, level, otherwise).getValue(), 0, 3);
}
int GetBestMove(int world, int level, int otherwise) { return bestMove(world, level, otherwise).getValue(); }

int starsOfWorld(int world) {
    int stars = 0;
    for (int level = GetUnlockLevel(world); level >= 1; --level) stars += GetNumStarInWorld(world, level);
    return stars;
}

int countStarsAndUnlockWorlds() {
    // UNLOCK_STAR counts from 0, so its entry `open` is the price of the next world: 79 stars
    // leave one open, 80 open the second.
    int total = 0, open = 1;
    for (int world = 1; world <= Const::WORLDS; ++world) total += starsOfWorld(world);
    while (open < Const::WORLDS && total >= Const::UNLOCK_STAR[open]) ++open;
    worlds.unlockedWorld().setValue(open);
    return total;
}

void SetInfo(int world, int level, int move, int stars) {
    worlds.unlockedLevel(world).raiseTo(level + 1);
    numStar(world, level, 0).raiseTo(stars);
    // The new count is also the fallback, so a first win stores its own moves.
    bestMove(world, level, move).setValue(std::min(move, GetBestMove(world, level, move)));
    CSettingsStore::save();
}

}  // namespace LevelController

int currentWorld(Shell& shell) { return std::clamp(shell.user().number("current_world"), 1, Const::WORLDS); }

void chooseLevel(Shell& shell, int level) {
    const int world = currentWorld(shell);
    shell.user().set("current_world", world);
    setCurrentLevel(shell.user(), level);
    worlds.currentLevel(world).setValue(level);
}

engine::Json LoadLevelJson(int world, int level) { return levelJson(concat("Levels/world", world, "/level_", level)); }

std::optional<Level> loadLevel(int world, int level) {
    if (auto read = Level::read(LoadLevelJson(world, level))) return read;
    engine::logWarning("level ", level, " of world ", world, " can't be read");
    // This too may be empty, so callers must still check the result.
    return Level::read(LoadLevelJson(1, 1));
}

}  // namespace Tovani::Game::Brain::UB
