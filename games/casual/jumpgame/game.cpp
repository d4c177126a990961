/*
 * Registers the jump game under its name, with Field as board.
 */
#include "games/casual/jumpgame/field.h"

namespace Tovani::Game::Casual::JumpGame {

static const auto game = GamePlay("JumpGame", "funk", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::Casual::JumpGame
