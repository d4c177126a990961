#pragma once
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

/// The way through worlds of levels, all counted from 1. What is unlocked only rises: `unlockedWorld().raiseTo(2)`.
struct LevelController {
    static StoredValue<int> currentWorld() { return {"current_world", 1}; }
    static StoredValue<int> unlockedWorld() { return {"unlocked_world", 1}; }
    static StoredValue<int> currentLevel(int world) { return {engine::concat("current_level_world_", world), 1}; }
    static StoredValue<int> unlockedLevel(int world) { return {engine::concat("unlocked_level_world_", world), 1}; }
};

}  // namespace Tovani::Game
