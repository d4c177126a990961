#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game::Agile::CC {

/// A tile like a soft feather, `side` wide and high; its face is of exactly this colour.
void drawFeather(engine::Painter& p, engine::Vec2 centre, float side, engine::Color color);

}  // namespace Tovani::Game::Agile::CC
