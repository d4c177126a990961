/*
 * Paints the scenery from back to front: sky, far bushes, hedge with posts, lawn, lavender. Each
 * layer covers the foot of the one behind it, so the order of the calls matters. Places are
 * measured from the given rect and from ground, 470 above its middle.
 */
#include "games/agile/ch/garden.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CH {

using namespace engine;

void drawGarden(Painter& p, Rect all, const look::Palette& c) {
    const float ground = all.centre().y + 470, middle = all.centre().x;
    look::drawSky(p, {all.x, ground, all.w, all.top() - ground},
                  {c.field, c.sky, {all.right() - 200, ground + 330}, 440},
                  {{{all.x + 130, ground + 290}, 230}, {{all.right() - 90, ground + 190}, 200}});

    // Round bushes far away, a clipped hedge with balls on its posts nearer.
    const Color far = mix(c.field, c.main, 0.16f), near = mix(c.field, c.main, 0.36f);
    for (int i = 0; i < 7; ++i)
        p.circle({all.x + 90 + 150 * static_cast<float>(i), ground + 14}, i % 2 ? 92.0f : 70.0f, far);
    // Hedge and posts begin 60 below the ground line; the lawn painted later hides that part, with
    // the posts' lower round corners.
    p.rect({all.x, ground - 60, all.w, 96}, near);
    for (float x : {-500.0f, -180.0f, 180.0f, 500.0f}) {
        p.roundBox({middle + x - 34, ground - 60, 68, 124}, 14, near);
        p.circle({middle + x, ground + 92}, 40,
                 Paint::radial({middle + x + 14, ground + 106}, 70, mix(near, white, 0.25f), near));
    }

    const Rect lawn{all.x, all.y, all.w, ground - all.y};
    p.rect(lawn, Paint::vertical(lawn, mix(c.field, c.main, 0.12f), mix(c.field, c.main, 0.42f)));
    for (int i = 0; i < 11; ++i) {  // lavender along the lower edge
        const float x = all.x + 40 + 100 * static_cast<float>(i), height = i % 3 ? 96.0f : 124.0f;
        p.line({x, all.y}, {x, all.y + height}, 7, mix(c.main, c.deep, 0.25f).alpha(0.6f));
        // From the tip down the buds grow and darken: radius 10, 12, 14, 16, with 0.3 down to 0.06
        // of white.
        for (int bud = 0; bud < 4; ++bud)
            p.circle({x, all.y + height - 20 * static_cast<float>(bud)}, 10 + 2 * static_cast<float>(bud),
                     mix(c.main, white, 0.3f - 0.08f * static_cast<float>(bud)));
    }
}

}  // namespace Tovani::Game::Agile::CH
