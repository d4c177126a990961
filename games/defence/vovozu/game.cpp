/*
 * Names the game to the platform and makes Field its board.
 */
#include "games/defence/vovozu/field.h"

namespace Tovani::Game::VovoZU {

static const auto game = GamePlay("VovoZU", "march").board<Field>();

}  // namespace Tovani::Game::VovoZU
