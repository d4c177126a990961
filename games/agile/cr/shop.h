#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CR {

constexpr engine::Vec2 friendsPlace{396, 150};  ///< a shelf that is left empty

/// The sweet shop: dark shelves round a bright window, an awning above, the counter below.
void drawShop(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::CR
