/*
 * Draws a tile as one plume picture laid twice, a shaded copy slightly lower as its lip and the
 * true colour on top, together `side` high; large tiles also get veins.
 */
#include "games/agile/cc/feather.h"

#include "platform/look/pieces.h"

namespace Tovani::Game::Agile::CC {

using namespace engine;

void drawFeather(Painter& p, Vec2 centre, float side, Color color) {
    static const Picture plume("plume"), vein("plume-vein");
    const float lip = 0.05f * side;
    const Rect face = Rect::centred(centre + Vec2{0, lip / 2}, {side, side - lip});
    p.picture(plume, {face.x, face.y - lip, face.w, face.h}, look::shaded(color));
    p.picture(plume, face, color);
    if (side > 100) p.picture(vein, face, white.alpha(std::min(0.2f, side / 1000)));
}

}  // namespace Tovani::Game::Agile::CC
