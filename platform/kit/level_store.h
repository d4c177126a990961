#pragma once
#include <cstdlib>

#include "platform/kit/stored.h"

namespace Tovani::Game {

/// The way through levels without worlds, in the enciphered store: `LevelStore{"UBB_"}.currentLevel().setValue(7)`.
struct LevelStore {
    std::string prefix;                  ///< of all its keys
    std::string currentPrefix = prefix;  ///< where the current level's key has another

    StoredValue<int> currentLevel() const { return {currentPrefix + "current_level", 1}; }
    StoredValue<int> unlockedLevel() const { return {prefix + "unlocked_level", 1}; }
    StoredValue<int> movedLevel() const { return {prefix + "moved_level", 1}; }
    int getNumStar(int level, int otherwise = 0) const { return numStar(level, otherwise).getValue(); }
    void setNumStar(int level, int stars) const { numStar(level, 0).raiseTo(stars); }  ///< the most are kept
    StoredValue<int> numStar(int level, int otherwise) const {
        return {engine::concat(prefix, "num_star_level_", level), otherwise};
    }
};

/// For developers, on a game's home: ORCHARD_SET_RUBY becomes its coins, and ORCHARD_CLEAR_ALL_PREFS empties the
/// settings.
inline void DevelopmentOnly(const CurrencyController& coins) {
    if (const char* ruby = std::getenv("ORCHARD_SET_RUBY")) coins.setBalance(std::atoi(ruby));
    if (std::getenv("ORCHARD_CLEAR_ALL_PREFS")) CSettingsStore::deleteAll(), CSettingsStore::save();
}

/// The same, and ORCHARD_SET_UNLOCK_LEVEL becomes its unlocked level.
inline void DevelopmentOnly(const CurrencyController& coins, const LevelStore& levels) {
    if (const char* level = std::getenv("ORCHARD_SET_UNLOCK_LEVEL")) levels.unlockedLevel().setValue(std::atoi(level));
    DevelopmentOnly(coins);
}

}  // namespace Tovani::Game
