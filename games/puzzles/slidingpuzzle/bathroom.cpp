/*
 * Paints the whole bathroom anew in each call, from back to front: wall, bottles, bubbles, foam
 * and tub. The order matters, since the tub hides the lower part of the foam and its edge is laid
 * over both. Heights are measured from rim, and the movement comes from the clock and look::sway.
 */
#include "games/puzzles/slidingpuzzle/bathroom.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/stripes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::SlidingPuzzle {

using namespace engine;

void drawBathroom(Painter& p, Rect all, const look::Palette& c) {
    const Vec2 middle = all.centre();
    // On a screen from -960 to 960 this gives (0 - 700 - 960) / 2 + 10 = -820, which is 140 above
    // the bottom.
    const float rim = (middle.y - 700 + all.y) / 2 + 10, tile = 135;
    p.rect(all, Paint::vertical(all, c.sky, c.field));
    drawChecks(p, {all.x, rim, all.w, all.top() - rim}, 6, tile, white.alpha(0.45f));
    p.picture("lotion-bottle", middle + Vec2{-80, 412}, 160);
    p.picture("soap", middle + Vec2{70, 386}, 120);

    for (int i = 0; i < 12; ++i) {
        // The area starts at the rim but is as high as the screen, so it reaches beyond the top
        // edge.
        const Vec2 at = drifting(i, {all.x, rim, all.w, all.h}, 40 * static_cast<float>(Time::now), 16);
        const float radius = 16 + look::scatter(i, 26, 2);
        p.circle(at, radius, white.alpha(0.55f));
        p.ring(at, radius, 4, mix(c.pop, white, 0.6f));
        p.circle(at + Vec2{0.35f, 0.4f} * radius, 0.22f * radius, white);
    }
    // The first eleven puffs form the tinted back row, 50 to the right and 36 higher, and show
    // between the white ones in front.
    for (int i = 0; i < 22; ++i) {
        const bool front = i >= 11;
        const Vec2 at{all.x + 104 * static_cast<float>(i % 11) + (front ? 0 : 50),
                      rim + (front ? 0 : 36) + 5 * look::sway(1.3f, i)};
        p.circle(at, 50 + look::scatter(i, 26), front ? white : mix(c.pop, white, 0.84f));
    }
    const Rect tub{all.x, all.y, all.w, rim - all.y - 30};
    p.rect(tub, Paint::vertical(tub, mix(c.pop, white, 0.45f), mix(c.pop, white, 0.62f)));
    for (float x = all.x + 90; x < all.right(); x += 180)
        p.circle({x, tub.centre().y - 14}, 0.12f * tub.h, white.alpha(0.4f));
    // Reaching 40 past either side keeps the rounded ends out of view.
    p.roundBox({all.x - 40, rim - 56, all.w + 80, 52}, 26, mix(c.pop, white, 0.74f));
}

}  // namespace Tovani::Game::SlidingPuzzle
