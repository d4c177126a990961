#pragma once
#include "games/defence/vovozu/rules.h"

/// The last cleared wave, with the coins and the board of that moment.
namespace Tovani::Game::VovoZU::SaveManager {

void load(GameManager& game);
void SaveBoard(const GameManager& game);
void markGameOver();
void startOver();  ///< as at the first launch

}  // namespace Tovani::Game::VovoZU::SaveManager
