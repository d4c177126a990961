/*
 * Builds the "RaverIrav" game during static initialisation, with Field as board and a plain
 * backdrop.
 */
#include "games/agile/raverirav/field.h"

namespace Tovani::Game::Agile::RaverIrav {

static const auto game = GamePlay("RaverIrav", "murky", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::Agile::RaverIrav
