/*
 * Paints the backdrop from back to front: a pale disc, the board, the desk top and the ruler. The
 * order matters, since the board covers part of the disc and the desk covers the foot of the
 * board.
 */
#include "games/agile/maths/desk.h"

#include <array>

namespace Tovani::Game::Agile::MG {

using namespace engine;

void drawDesk(Painter& p, Rect all, const look::Palette& palette) {
    // The desk's far edge, from which the disc and the board are placed too.
    const float edge = all.centre().y + 240;
    const Color light = mix(look::sand, palette.main, 0.2f), dark = mix(look::sand, palette.shaded(), 0.45f);
    p.circle({all.right() - 90, edge + 330}, 260, white.alpha(0.3f));
    // The classroom's blackboard.
    const Rect frame{all.x + 24, edge - 40, all.w - 48, 316};
    const Color slate = mix(look::leafLip, look::ink, 0.35f);
    p.roundBox(frame, 44, palette.shaded());
    p.roundBox(frame.grown(-16), 30, Paint::vertical(frame, mix(slate, look::leaf, 0.25f), slate));
    p.line(std::array{Vec2{-150, edge + 110}, Vec2{-10, edge + 110}, Vec2{-60, edge + 210}}, 7, white.alpha(0.4f),
           true);
    p.ring({50, edge + 176}, 42, 7, white.alpha(0.4f));

    const Rect top{all.x, all.y, all.w, edge - all.y};
    // Reaches from 10 below the edge to 16 above it. The desk top then covers the lower part and
    // leaves a light rim of 16.
    p.rect({top.x, top.top() - 10, top.w, 26}, mix(light, white, 0.35f));
    p.rect(top, Paint::vertical(top, light, dark));
    for (float y = edge - 270; y > all.y; y -= 270) p.rect({all.x, y, all.w, 5}, palette.deep.alpha(0.1f));

    // A ruler lies across the near edge.
    p.push({all.centre().x, all.y + 84}, -3);
    // The ruler's own box moved down by 10, which shows as a shadow below it.
    p.roundBox({-620, -70, 1240, 140}, 18, palette.deep.alpha(0.14f));
    p.roundBox({-620, -60, 1240, 140}, 18, mix(palette.sky, white, 0.3f));
    for (int i = 0; i < 40; ++i) {
        // Every fifth mark is longer. All hang from the ruler's upper edge at 80, and the last
        // starts at 605, inside the half length of 620.
        const float mark = i % 5 ? 30.0f : 54.0f;
        p.rect({-604 + 31 * static_cast<float>(i), 80 - mark, 4, mark}, palette.deep.alpha(0.35f));
    }
    p.pop();
}

}  // namespace Tovani::Game::Agile::MG
