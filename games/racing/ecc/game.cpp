/*
 * Registers Chase as the world played under the name ECC.
 */
#include "games/racing/ecc/chase.h"

namespace Tovani::Game::Racing::ECC {

static const auto game = GamePlay("ECC", "hoedown").world<Chase>();

}  // namespace Tovani::Game::Racing::ECC
