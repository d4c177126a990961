/*
 * Ties GameManager to the name FR through one static object.
 */
#include "games/boring/fr/game_manager.h"

namespace Tovani::Game::Boring::FR {

static const auto game = GamePlay("FR", "springy", look::Backdrop::Outdoors).world<GameManager>();

}  // namespace Tovani::Game::Boring::FR
