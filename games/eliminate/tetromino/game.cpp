#include "games/eliminate/tetromino/field.h"

namespace Tovani::Game::Eliminate::TT {

static const auto game = GamePlay("Tetromino", "bubbly", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::Eliminate::TT
