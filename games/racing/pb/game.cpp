#include "games/racing/pb/sortie.h"

namespace Tovani::Game::Racing::PB {

static const auto game = GamePlay("PB", "squadron", look::Backdrop::Plain).world<Sortie>();

}  // namespace Tovani::Game::Racing::PB
