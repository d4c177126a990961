#pragma once
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

/// A game's own coins, in the enciphered store; every change is on the disk at once. Whoever debits has looked at the
/// balance before.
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

inline StoredValue<int> buyItem() { return {"buy_item"}; }  ///< 1 once the player has bought something

}  // namespace Tovani::Game
