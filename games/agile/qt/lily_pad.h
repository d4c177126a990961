#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::QT {

enum class Pad { Open, Covered, Clicked };

/// A lily pad seen from above with its number; a closed bud hides it, a tapped one blooms.
void drawPad(engine::Painter& p, engine::Vec2 centre, float radius, int number, Pad pad, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::QT
