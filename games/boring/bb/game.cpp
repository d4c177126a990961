#include "games/boring/bb/game_manager.h"

namespace Tovani::Game::Boring::BB {

static const auto game = GamePlay("BB", "schoolyard", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::BB
