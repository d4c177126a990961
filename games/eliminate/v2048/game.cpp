#include "games/eliminate/v2048/field.h"

namespace Tovani::Game::Eliminate::V2048 {

static const auto game = GamePlay("V2048", "cosy").board<Field>();

}  // namespace Tovani::Game::Eliminate::V2048
