#pragma once
#include "platform/account/gems.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// Pays with lucky gems, one trade at a time.
/// `done` is called once, with a refusal's reason; true only for what was accepted and booked.
void buy(const Gems& trade, std::function<void(bool paid, std::string_view reason)> done);
/// The same for a trade that follows the game's row; `name` is its label, "Gem" for most.
void buy(const GameSpec& game, std::string name, engine::Decimal amount, GemExchangeType type,
         std::function<void(bool paid, std::string_view reason)> done);

/// Buys what `use` does at once, from an open panel. Who has closed it by the time of the answer, or has left the game,
/// has his gems back.
void buyOn(look::Panel& panel, const Gems& trade, std::function<void()> use);

/// Tells the player how his purchase went, or his exchange.
void tellBought(bool paid, std::string_view reason, std::string_view what = "购买");

}  // namespace Tovani::Game
