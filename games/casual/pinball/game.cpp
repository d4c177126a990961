/*
 * Declares the Pinball game on a plain backdrop, with GameManager as its board.
 */
#include "games/casual/pinball/game_manager.h"

namespace Tovani::Game::Casual::Pinball {

static const auto game = GamePlay("Pinball", "rattling", look::Backdrop::Plain).board<GameManager>();

}  // namespace Tovani::Game::Casual::Pinball
