#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::ColorCatch {

constexpr float lineHeight = 610;  ///< of the washing line that the socks drop from

/// Told apart by their signs too, for who can't see the colour.
struct Dye {
    engine::Color color;
    const char* sign;
};
Dye dyeOf(int color, const look::Palette& c);

void drawYard(engine::Painter& p, engine::Rect all, const look::Palette& c);
void drawSock(engine::Painter& p, engine::Vec2 at, Dye dye, float size, float degrees);
/// Round the origin, unturned. `glowing`: the side that lights up, by `glow`.
void drawBasket(engine::Painter& p, float half, float corner, const look::Palette& c, int glowing, float glow);

}  // namespace Tovani::Game::Casual::ColorCatch
