#pragma once
#include <cstdlib>

#include "platform/kit/coin_store.h"
#include "platform/kit/level_store.h"

namespace Tovani::Game {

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
