/*
 * Registers the game with Cabinet as its board and drawStudy as its painter.
 */
#include "games/agile/fp/cabinet.h"
#include "games/agile/fp/study.h"

namespace Tovani::Game::Agile::FP {

static const auto game = GamePlay("FP", "clockwork").board<Cabinet>().painted(drawStudy);

}  // namespace Tovani::Game::Agile::FP
