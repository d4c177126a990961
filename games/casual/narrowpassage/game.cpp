/*
 * Registers the game under its name, with GameManager as its world.
 */
#include "games/casual/narrowpassage/game_manager.h"

namespace Tovani::Game::Casual::NarrowPassage {

static const auto game = GamePlay("NarrowPassage", "echoing", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Casual::NarrowPassage
