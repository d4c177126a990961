#pragma once
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

/// The way through worlds of levels, all counted from 1. What is unlocked only rises: `unlockedWorld().raiseTo(2)`.
struct LevelController {
    std::string_view prefix = "";  ///< of the keys, for a game that keeps its own

    StoredValue<int> currentWorld() const { return stored("current_world"); }
    StoredValue<int> unlockedWorld() const { return stored("unlocked_world"); }
    StoredValue<int> currentLevel(int world) const { return stored("current_level_world_", world); }
    StoredValue<int> unlockedLevel(int world) const { return stored("unlocked_level_world_", world); }

private:
    StoredValue<int> stored(const auto&... key) const { return {engine::concat(prefix, key...), 1}; }
};

}  // namespace Tovani::Game
