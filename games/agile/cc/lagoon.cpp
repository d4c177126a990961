#include "games/agile/cc/lagoon.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CC {

using namespace engine;

void drawLagoon(Painter& p, Rect all, const look::Palette& palette) {
    const float shore = all.centre().y + 330;
    look::drawSky(
        p, all,
        {.light = {all.right() - 250, shore + 96}, .reach = 430, .sun = 92, .sunColor = mix(palette.sky, white, 0.6f)});

    const Color hills = mix(palette.sky, palette.main, 0.2f);
    p.ellipse({all.x + 130, shore}, {420, 78}, hills);
    p.ellipse({all.right() - 120, shore}, {380, 52}, hills);

    const Rect water{all.x, all.y, all.w, shore - all.y};
    p.rect(water, Paint::vertical(water, mix(palette.field, white, 0.34f), mix(palette.field, palette.main, 0.26f)));
    look::drawRipples(p, water, 9);

    // Water plants close to the eye.
    const Color near = mix(palette.main, palette.field, 0.45f);
    p.ellipse({all.x + 60, all.y - 10}, {250, 70}, near);
    p.ellipse({all.x + 330, all.y - 26}, {170, 56}, mix(near, palette.deep, 0.14f));
    p.ellipse({all.right() - 70, all.y - 16}, {270, 74}, mix(near, palette.deep, 0.07f));

    const Color reeds = mix(palette.field, palette.main, 0.62f);
    for (int i = 0; i < 7; ++i) {
        const auto n = static_cast<float>(i);
        const Vec2 foot{all.x + 366 + n * 24, shore - 22 + look::scatter(i, 12)};
        const float height = 92 + look::scatter(i, 70, 1);
        const Vec2 tip = foot + Vec2{9 * look::sway(0.9f, i), height};
        p.line(foot, tip, 6, reeds);
        p.line(tip, tip - Vec2{0, 34}, 17, mix(reeds, palette.deep, 0.25f));
    }
}

}  // namespace Tovani::Game::Agile::CC
