/*
 * Ties GameManager to the name HTB through one static object.
 */
#include "games/boring/htb/game_manager.h"

namespace Tovani::Game::Boring::HTB {

static const auto game = GamePlay("HTB", "rapids", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::HTB
