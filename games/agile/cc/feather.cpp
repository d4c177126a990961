#include "games/agile/cc/feather.h"

#include "platform/look/pieces.h"

namespace Tovani::Game::Agile::CC {

using namespace engine;

void drawFeather(Painter& p, Vec2 centre, float side, Color color) {
    const float lip = 0.05f * side, wide = 0.46f * side, narrow = 0.14f * side;
    const Corners corners(narrow, wide, narrow, wide);
    const Rect face = Rect::centred(centre + Vec2{0, lip / 2}, {side, side - lip});
    p.roundBox({face.x, face.y - lip, face.w, face.h}, corners, look::shaded(color));
    p.roundBox(face, corners, color);
    const Color vein = mix(color, white, 0.2f);
    auto at = [&](float x, float y) { return face.centre() + Vec2{x, y} * side; };
    p.line(at(-0.3f, -0.3f), at(0.24f, 0.24f), 0.028f * side, vein);
    if (side < 150) return;
    for (float along : {-0.12f, 0.06f}) {
        p.line(at(along, along), at(along + 0.02f, along + 0.17f), 0.02f * side, vein);
        p.line(at(along, along), at(along + 0.17f, along + 0.02f), 0.02f * side, vein);
    }
}

}  // namespace Tovani::Game::Agile::CC
