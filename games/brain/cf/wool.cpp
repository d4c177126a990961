/*
 * Gives each colour number its shade of wool, and paints the dots as buttons in that shade, with
 * thread across the holes once they are sewn.
 */
#include "games/brain/cf/wool.h"

#include "games/brain/cf/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

// The table is indexed directly, so the colour must lie between 0 and mostColors. Entry 0, no
// colour, is clear.
Color woolColor(int color) {
    static constexpr Color wool[mostColors + 1] = {
        clear,         rgb(0xE8434F), rgb(0x3B78E0), rgb(0xC94FC4), rgb(0x27BFD4), rgb(0x3FA84C), rgb(0xFFC21F),
        rgb(0x8C8799), rgb(0xFFFFFF), rgb(0x3A3145), rgb(0xFF9AA2), rgb(0xFF8F3D), rgb(0x9A9A3C),
    };
    return wool[color];
}

void drawSewnButton(Painter& p, Vec2 c, float r, int color, bool sewn) {
    const Color wool = woolColor(color), edge = look::shaded(wool);
    p.glow(c - Vec2{0, r * 0.3f}, {r * 1.35f, r * 1.25f}, look::ink.alpha(0.3f));
    p.circle(c - Vec2{0, r * 0.14f}, r, edge);
    p.circle(c, r, Paint::vertical({c.x - r, c.y - r, 2 * r, 2 * r}, look::lit(wool), wool));
    p.ring(c, r * 0.74f, r * 0.09f, edge.alpha(0.45f));
    // Four holes, or two for every other colour.
    const int holes = color % 2 ? 4 : 2;
    // Colour 8 is white itself, and white thread wouldn't show on it.
    const Color thread = color == 8 ? look::leaf : look::white;
    for (int i = 0; i < holes; ++i) {
        // Four holes lie at 45, 135, 225 and 315 degrees, two at 0 and 180.
        const Vec2 hole = c + Vec2{r * 0.27f, 0}.rotated(holes == 4 ? 45 + 90.0f * static_cast<float>(i)
                                                                    : 180.0f * static_cast<float>(i));
        p.circle(hole, r * 0.12f, mix(edge, look::ink, 0.4f));
        // Runs from the opposite hole to this one. Each thread is thus drawn twice, and the second
        // time covers the hole painted over its end.
        if (sewn) p.line(c * 2 - hole, hole, r * 0.11f, thread);
    }
}

}  // namespace Tovani::Game::Brain::CF
