#pragma once
#include <functional>

#include "engine/data/settings.h"
#include "engine/ui/label.h"

namespace Tovani::Game::ZedezaDureve {

/// For developers: counts all the gold that was ever picked up on this phone, whatever the garage has cost since.
class CoinManager : public engine::Label {
public:
    static constexpr const char* KEY_COINS = "KORVU_COINS";
    int initialCoins = 0;
    std::function<void(int count)> CoinsUpdated = [this](int count) { text = engine::concat("金币 ", count); };

    using Label::Label;
    void awake() override { CoinsUpdated(Coins()); }
    int Coins() const { return engine::settings().getInt(KEY_COINS, initialCoins); }
    void AddCoins(int amount) {
        engine::settings().setInt(KEY_COINS, Coins() + amount);
        CoinsUpdated(Coins());
    }
    void RemoveCoins(int amount) { AddCoins(-amount); }
};

}  // namespace Tovani::Game::ZedezaDureve
