/*
 * Registers the barn game under "CTE" with GameManager as its world.
 */
#include "games/boring/cte/game_manager.h"

namespace Tovani::Game::Boring::CTE {

static const auto game = GamePlay("CTE", "barn", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::CTE
