#pragma once

#include "platform/kit/settings_store.h"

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

}  // namespace Tovani::Game
