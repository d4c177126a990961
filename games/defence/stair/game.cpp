/*
 * Declares the Stair game, with UIManager as its world.
 */
#include "games/defence/stair/ui_manager.h"

namespace Tovani::Game::Defence::MG {

static const auto game = GamePlay("Stair", "dusty", look::Backdrop::Plain).world<UIManager>();

}  // namespace Tovani::Game::Defence::MG
