/*
 * Builds the game's entry as a file-local static, with `Field` as its board.
 */
#include "games/defence/reriduvor/field.h"

namespace Tovani::Game::ReridUvor {

static const auto game = GamePlay("ReridUvor", "temple", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::ReridUvor
