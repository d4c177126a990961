#pragma once
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// What a game holds for its player.
enum class Currency { cashVoucher, dot, water };

/// Moves a game's balance to the account, and tells the player how it went. `done` is called once, true
/// when the servers have moved it; the record's balance is 0 then. One transfer runs at a time.
void transfer(const GameSpec& game, Currency currency, std::function<void(bool)> done);

}  // namespace Tovani::Game
