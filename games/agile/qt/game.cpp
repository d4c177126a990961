/*
 * Builds the "QT" game during static initialisation, with Field as board and drawPond as painter.
 */
#include "games/agile/qt/field.h"
#include "games/agile/qt/pond.h"

namespace Tovani::Game::Agile::QT {

static const auto game = GamePlay("QT", "pond").board<Field>().painted(drawPond);

}  // namespace Tovani::Game::Agile::QT
