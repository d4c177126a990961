/*
 * Reads and writes the saved progress through `engine::settings()`, so nothing is cached here and
 * a change counts from the next read. Levels are turned into a firing wait and a bullet speed by
 * straight interpolation, and both writers save at once.
 */
#pragma once
#include <algorithm>

#include "engine/data/settings.h"

/// What lasts from run to run: the two upgrade levels and the weapons in stock.
namespace Tovani::Game::Defence::BS {

// The values index `ItemsManager::keys` and the launcher slots, so their order matters.
enum BoostUpType : uint8_t { MISSILE, BOMB, LASER };

namespace DataController {

constexpr const char *SS_Level_KEY = "ZaziziDarezoza_SS_LEVEL_KEY", *BP_Level_KEY = "ZaziziDarezoza_BP_LEVEL_KEY";
constexpr int maxLevel = 50;
constexpr float originalShootingWaitTime = 0.12f, minShootingWaitTime = 0.03f;
constexpr float originalBulletSpeed = 40, maxBulletSpeed = 80;

// An unset level counts as 1, and a stored value above 50 reads as 50.
inline int level(const char* key) { return std::clamp(engine::settings().getInt(key, 1), 0, maxLevel); }
inline void increase(const char* key) {
    engine::settings().setInt(key, level(key) + 1);
    engine::settings().save();
}
// Level 1 waits 0.12 - 0.09 / 50 = 0.1182 s, level 50 waits 0.03 s.
inline float GetShootingWaitTime(int atLevel = level(SS_Level_KEY)) {
    return originalShootingWaitTime - atLevel * (originalShootingWaitTime - minShootingWaitTime) / maxLevel;
}
inline float GetBulletSpeed(int atLevel = level(BP_Level_KEY)) {
    return originalBulletSpeed + atLevel * (maxBulletSpeed - originalBulletSpeed) / maxLevel;
}

}  // namespace DataController

namespace ItemsManager {

constexpr const char* keys[]{"MISSILE", "BOMB", "LASER"};
constexpr int initialStock = 1;

inline int stock(BoostUpType type) { return std::max(0, engine::settings().getInt(keys[type], initialStock)); }
// A negative count takes from the stock.
inline void add(BoostUpType type, int count) {
    engine::settings().setInt(keys[type], stock(type) + count);
    engine::settings().save();
}

}  // namespace ItemsManager

}  // namespace Tovani::Game::Defence::BS
