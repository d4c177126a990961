#include "games/agile/qt/pond.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::QT {

using namespace engine;

void drawPond(Painter& p, Rect all, const look::Palette& palette) {
    const float bank = all.centre().y + 400;
    const Rect water{all.x, all.y, all.w, bank - all.y};
    p.rect(water, Paint::vertical(water, mix(palette.field, white, 0.3f), mix(palette.field, palette.main, 0.12f)));
    look::drawRipples(p, {all.x, all.y, all.w, water.h - 60}, 8, white.alpha(0.5f));
    // Leaves at the near edge, out of the way.
    const Color shade = mix(palette.field, palette.main, 0.34f);
    p.circle({all.x + 40, all.y - 60}, 210, shade);
    p.circle({all.x + 300, all.y - 110}, 170, mix(shade, palette.main, 0.3f));
    p.circle({all.right() - 90, all.y - 90}, 230, mix(shade, palette.main, 0.15f));

    const Color grass = mix(palette.field, palette.sky, 0.35f), edge = mix(palette.main, palette.field, 0.5f);
    for (int i = 0; i < 8; ++i) {
        const auto n = static_cast<float>(i);
        p.ellipse({all.x + n * 160 - 20, bank + 12}, {120, 46 + look::scatter(i, 24)}, edge);
    }
    for (int i = 0; i < 8; ++i) {
        const auto n = static_cast<float>(i);
        p.ellipse({all.x + n * 160 - 20, bank + 36}, {122, 46 + look::scatter(i, 24)}, grass);
    }
    p.rect({all.x, bank + 40, all.w, 60}, Paint::vertical({all.x, bank + 40, all.w, 60}, grass.alpha(0), grass));
}

}  // namespace Tovani::Game::Agile::QT
