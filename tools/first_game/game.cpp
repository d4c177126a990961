/*
 * Builds the game during static initialisation, with Field as its board.
 */
#include "tools/first_game/field.h"

namespace Tovani::Game::FirstGame {

static const auto game = GamePlay("FirstGame", "cosy").board<Field>();

}  // namespace Tovani::Game::FirstGame
