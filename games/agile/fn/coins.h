#pragma once
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Agile::FN {

/// The coins are the game's until a report has carried them to the account. No two reports carry the same ones.
void carryCoins(GameOver& report);
void handOver(GameUser& user, const GameOver& sent, ToldBy toldBy);

}  // namespace Tovani::Game::Agile::FN
