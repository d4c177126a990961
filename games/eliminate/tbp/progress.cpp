#include "games/eliminate/tbp/progress.h"

#include "engine/assets/assets.h"
#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::Game::Eliminate::TBP {

namespace {

std::string starKey(int world, int level) { return engine::concat("num_star_world_", world, "level_", level); }

std::pair<int, int> placeOf(int number) {
    int world = 1;
    for (; world < NUM_WORLD && number > getNumLevels(world); ++world) number -= getNumLevels(world);
    return {world, number};
}

}  // namespace

GameRecord& record() {
    static GameRecord& record = GameRecord::of(*findByDappid("vivaveVavidOdadid"));
    return record;
}

void setGameMode(GameMode mode) { record().user().set("game_mode", int(mode)); }
bool isClassicMode() { return GameMode(record().user().number("game_mode")) == GameMode::CLASSIC_MODE; }

void setCurrentLevel(int level) {
    record().user().set("current_level", level);
    record().user().level = level;
}
int currentLevel() { return std::max(1, record().user().number("current_level")); }

int getDifficulty() { return std::max(1, record().user().number("difficulty")); }
void setDifficulty(int value) {
    record().user().set("difficulty", value);
    record().save();
}

int getNumLevels(int world) {
    static const auto counts = [] {
        std::array<int, NUM_WORLD> counts;
        for (int i = 0; i < NUM_WORLD; ++i) counts[i] = engine::countTextAssets(engine::concat("World_", i + 1));
        return counts;
    }();
    return counts[world - 1];
}

int numberOf(int world, int level) {
    for (int before = 1; before < world; ++before) level += getNumLevels(before);
    return level;
}

int getTotalLevels() { return numberOf(NUM_WORLD, getNumLevels(NUM_WORLD)); }

int getNumStar(int world, int level) {
    // A level passed on another phone had its three stars there.
    const bool passed = numberOf(world, level) <= record().user().best_level;
    return std::clamp(engine::settings().getInt(starKey(world, level), passed ? 3 : 0), 0, 3);
}

int getNumStar(int number) {
    const auto [world, level] = placeOf(number);
    return getNumStar(world, level);
}

void setNumStar(int number, int stars) {
    const auto [world, level] = placeOf(number);
    engine::settings().setInt(starKey(world, level), std::max(stars, getNumStar(world, level)));
}

int totalStars() {
    int sum = 0;
    for (int number = getTotalLevels(); number > 0; --number) sum += getNumStar(number);
    return sum;
}

}  // namespace Tovani::Game::Eliminate::TBP
