/*
 * Ties Field as the board and drawParlour as the backdrop to one GamePlay.
 */
#include "games/eliminate/v2048/field.h"
#include "games/eliminate/v2048/parlour.h"

namespace Tovani::Game::Eliminate::V2048 {

static const auto game = GamePlay("V2048", "cosy").board<Field>().painted(drawParlour);

}  // namespace Tovani::Game::Eliminate::V2048
