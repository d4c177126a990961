/*
 * Paints the pond from back to front, each layer over the ones before: sky, two bands of water,
 * carp, ripples, the far and the near shore, and the willows last. Nearly all heights hang on one
 * shore line, so moving that shifts sky, water and far bank together.
 */
#include "games/agile/qt/pond.h"

#include "engine/core/time.h"
#include "platform/kit/painting.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::QT {

using namespace engine;

namespace {

// They circle deep down, so that they take no eye off the pads.
void drawCarp(Painter& p, Vec2 middle) {
    for (int i = 0; i < 4; ++i) {
        // Neighbours circle in opposite directions at slightly different speeds, in radians a
        // second. Fish 1 turns at -0.23, which makes one round in about 27 seconds.
        const float way = i % 2 ? -1 : 1, turn = way * (0.2f + 0.03f * i) * static_cast<float>(Time::now) + 1.9f * i;
        const Vec2 reach{400 - 40.0f * i, 150 + 50.0f * i}, round{std::cos(turn), std::sin(turn)};
        // The tangent of the ellipse, flipped by `way`, so that a fish swims head first in either
        // direction.
        const Vec2 heading = round.perpendicular() * reach * way;
        p.picture("koi", middle - Vec2{0, 560 - 150.0f * i} + round * reach, 210 - 16.0f * i,
                  white.alpha(0.75f - 0.14f * i), angleOf(heading) + 5 * look::sway(5, i));
    }
}

void drawWillows(Painter& p, Rect all) {
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i < 2; ++i) {
            // Branches grow with screens taller than 1920: at 2220 the front one is 500 + 0.3 *
            // 300 = 590 long.
            const float length = 500 - 140.0f * i + 0.3f * (all.h - 1920);
            // The origin moves to where the branch hangs and the picture is centred half a length
            // below, so it swings from its top.
            p.push({side * (all.w / 2 - 34.0f * i + 16), all.top() + 30}, 2 * look::sway(1.1f, i + (side > 0)));
            p.picture("willow", Vec2{0, -length / 2}, length, white.alpha(1 - 0.5f * i));
            p.pop();
        }
}

}  // namespace

void drawPond(Painter& p, Rect all, const look::Palette& c) {
    constexpr float wide = 1120;
    const float shore = all.centre().y + 450;
    look::drawSky(p, {all.x, shore, all.w, all.top() - shore}, {mix(c.field, c.sky, 0.4f), c.sky, {300, shore + 300}},
                  {{{-260, shore + 560}, 240, 0.6f}, {{300, shore + 640}, 200, 0.6f}});
    // The bands overlap, by 2 units at the shore and 1 between shallows and deeps, so that no seam
    // shows.
    const Rect shallows{all.x, shore - 330, all.w, 332}, deeps{all.x, all.y, all.w, shallows.y - all.y + 1};
    const Color water = rgb(0x25A088);
    p.rect(shallows, Paint::vertical(shallows, rgb(0xB8EBCB), water));
    p.rect(deeps, Paint::vertical(deeps, water, mix(c.deep, rgb(0x0A5058), 0.7f)));
    drawCarp(p, all.centre() - Vec2{0, 206});
    look::drawRipples(p, {all.x, all.y, all.w, shore - all.y - 40}, 20, white.alpha(0.16f));
    const Painting shores("shores");  // the far one in its upper half, the near one below
    shores.draw(p, {-wide / 2, shore - 160, wide, wide / 2}, {0, 0.5f, 1, 0.5f});
    shores.draw(p, {-wide / 2, all.y, wide, wide / 2}, {0, 0, 1, 0.5f});
    drawWillows(p, all);
}

}  // namespace Tovani::Game::Agile::QT
