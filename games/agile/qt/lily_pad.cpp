/*
 * Paints one pad in layers: the leaf first, then a bud, a plain number, or a bloom with a smaller
 * number on it.
 */
#include "games/agile/qt/lily_pad.h"

#include "platform/look/scenery.h"
#include "platform/look/type.h"

namespace Tovani::Game::Agile::QT {

using namespace engine;

void drawPad(Painter& p, Vec2 centre, float radius, int number, Pad pad, const look::Palette& palette) {
    const float size = 2.4f * radius, rock = look::sway(1.3f, number);
    p.picture("pad", centre, size, pad == Pad::Open ? white : mix(white, palette.main, 0.3f), 4 * rock);
    // Returning here keeps the number from being drawn at all, so a covered pad gives nothing
    // away.
    if (pad == Pad::Covered) return p.picture("bud", centre, size);
    if (pad == Pad::Open) return p.text(std::to_string(number), centre, look::round(1.1f * radius, palette.onMain));
    p.picture("bloom", centre, size, white, 5 * rock);
    p.text(std::to_string(number), centre, look::round(0.7f * radius, white));
}

}  // namespace Tovani::Game::Agile::QT
