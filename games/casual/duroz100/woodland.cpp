/*
 * Paints the forest clearing from back to front, so each layer covers the feet of the one behind:
 * sky and pale trees, grass, two large trees at the sides, falling leaves, then bushes, flowers
 * and animals along the lower edge. Only the swaying crowns and the leaves move with time.
 */
#include "games/casual/duroz100/woodland.h"

#include "engine/core/time.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::Duroz100 {

using namespace engine;

void drawWoodland(Painter& p, Rect all, const look::Palette& c) {
    const Vec2 middle = all.centre();
    const float edge = middle.y + 400;  // of the clearing
    const Rect sky{all.x, edge, all.w, all.top() - edge}, grass{all.x, all.y, all.w, edge - all.y};
    p.rect(sky, Paint::vertical(sky, mix(c.sky, c.field, 0.5f), c.sky));
    for (int i = 0; i < 8; ++i) {
        const Color far = mix(c.sky, c.main, i % 2 ? 0.22f : 0.36f);
        look::drawTree(p, {all.x + 20 + 150 * static_cast<float>(i), edge - 10}, 210 + look::scatter(i, 110), far,
                       mix(far, c.deep, 0.1f));
    }
    p.rect(grass, Paint::vertical(grass, c.field, mix(c.field, c.main, 0.6f)));
    // Mirrors one tree about the middle. Its three crown circles step 130 inwards and 36 up each
    // time, with radii of 170, 144 and 118 and ever paler colours.
    for (float side : {-1.0f, 1.0f}) {
        const float x = middle.x + 540 * side;
        p.roundBox({x - 46, edge - 50, 92, sky.h + 90}, 30, mix(rgb(0xA8764C), c.field, 0.3f));
        p.ellipse({x, edge - 10}, {120, 70}, mix(c.field, c.main, 0.7f));
        for (int i = 0; i < 3; ++i) {
            const float step = static_cast<float>(i);
            p.circle({x - side * 130 * step + 4 * look::sway(0.7f, i), all.top() + 10 + 36 * step}, 170 - 26 * step,
                     mix(c.field, c.main, 0.7f - 0.2f * step));
        }
    }
    for (int i = 0; i < 3; ++i) {
        const float fallen =
            look::wrapped(look::scatter(i, sky.h + 200, 1) + 36 * static_cast<float>(Time::now), sky.h + 200);
        p.ellipse({middle.x - 330 + 330 * static_cast<float>(i) + 40 * look::sway(1.2f, i), all.top() + 20 - fallen},
                  {17, 8}, c.main.alpha(0.6f));
    }

    for (int i = 0; i < 7; ++i)
        p.circle({all.x + 180 * static_cast<float>(i), all.y - 50 + look::scatter(i, 40)}, 124,
                 mix(c.main, c.deep, i % 2 ? 0.12f : 0.28f));
    for (int i = 0; i < 4; ++i)
        look::drawFlower(p, {middle.x - 210 + 140 * static_cast<float>(i), all.y + 30}, 76 + look::scatter(i, 30),
                         i % 2 ? white : look::sunLight, c.shaded());
    p.picture("mushroom", Vec2{middle.x - 420, all.y + 106}, 140);
    p.picture("mushroom", Vec2{middle.x - 320, all.y + 70}, 84);
    p.picture("snail", Vec2{middle.x + 400, all.y + 110}, 116);
}

}  // namespace Tovani::Game::Casual::Duroz100
