#pragma once
#include "platform/kit/settings_store.h"

/// What several games keep in the enciphered store.
namespace Tovani::Game {

/// A game's own coins; every change is on the disk at once. Whoever debits has looked at the balance before.
struct CurrencyController {
    StoredValue<int> balance{"coins", 1000};  ///< its onValueChanged hears credits and debits
    std::function<void(int)> onBalanceIncreased = {};

    int getBalance() const { return balance.getValue(); }
    void setBalance(int coins) const { balance.setValue(coins), CSettingsStore::save(); }
    void debitBalance(int coins) const { balance.changeValue(-coins), CSettingsStore::save(); }
    void creditBalance(int coins) const {
        debitBalance(-coins);
        if (onBalanceIncreased) onBalanceIncreased(coins);
    }
};

/// The way through worlds of levels, all counted from 1. What is unlocked only rises: `unlockedWorld().raiseTo(2)`.
struct LevelController {
    static StoredValue<int> currentWorld() { return {"current_world", 1}; }
    static StoredValue<int> unlockedWorld() { return {"unlocked_world", 1}; }
    static StoredValue<int> currentLevel(int world) { return {engine::concat("current_level_world_", world), 1}; }
    static StoredValue<int> unlockedLevel(int world) { return {engine::concat("unlocked_level_world_", world), 1}; }
};

/// A hint that is given once.
struct Guide {
    std::string type;
    bool isDone() const { return CSettingsStore::getBool(key(), false); }
    void done() const { CSettingsStore::setBool(key(), true); }
    std::string key() const { return "is_guide_" + type + "_done"; }
};

inline StoredValue<int> buyItem() { return {"buy_item"}; }  ///< 1 once the player has bought something
inline std::string previousScene() { return CSettingsStore::getString("previous_scene"); }  ///< the one last left

inline StoredValue<int> numofEnterScene(std::string_view scene) {
    return {engine::concat("numof_enter_scene_", scene)};
}

}  // namespace Tovani::Game
