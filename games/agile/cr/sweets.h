#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CR {

/// A colour, and the sign that tells it from the others for who can't see it.
struct Sweet {
    engine::Color color, onColor;
    engine::Picture sign;
};
const Sweet& sweet(int colour, const look::Palette& palette);

void drawGumdrop(engine::Painter& p, engine::Vec2 centre, float radius, const Sweet& sweet);
/// Its sides are numbered counter-clockwise from the top; `flashing` one is lit by `flash`, 0 to 1.
void drawCandy(engine::Painter& p, int sides, float outer, float degrees, const look::Palette& palette, int flashing,
               float flash);
void drawBow(engine::Painter& p, engine::Color color);

enum class Mood { waiting, eager, glad, sour };
/// In the middle of the candy, where it stays upright.
void drawFace(engine::Painter& p, Mood mood, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::CR
