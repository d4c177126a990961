/*
 * Paints the savanna from back to front: sky, hills, trees, plain, pool and grass, each covering
 * part of what came before, so the order of the calls matters. Heights grow upwards. The scene
 * hangs on the middle of the area, while the plain and the grass reach down to its lower edge.
 */
#include "games/casual/zezezuredeva/savanna.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

using namespace engine;

namespace {

void drawAcacia(Painter& p, Vec2 foot, float scale, Color color) {
    p.push(foot, 0, {scale, scale});
    p.line({0, 0}, {6, 80}, 14, color);
    p.line({6, 80}, {-44, 140}, 10, color);
    p.line({6, 80}, {50, 144}, 10, color);
    p.ellipse({0, 150}, {124, 24}, color);
    p.ellipse({14, 174}, {76, 22}, color);
    p.pop();
}

}  // namespace

void drawSavanna(Painter& p, Rect all, const look::Palette& c) {
    const Vec2 middle = all.centre();
    const float horizon = middle.y + 370;
    // The sky starts 60 below the horizon and the plain is painted over that strip later, so no
    // gap can show between them.
    look::drawSky(p, {all.x, horizon - 60, all.w, all.top() - horizon + 60},
                  {.above = c.field, .below = c.sky, .light = {middle.x + 20, horizon + 90}, .reach = 300, .sun = 110},
                  {{{middle.x - 420, horizon + 330}, 240}, {{middle.x + 330, horizon + 690}, 300}});
    p.ellipse({middle.x - 380, horizon - 20}, {420, 110}, mix(c.sky, c.main, 0.3f));
    p.ellipse({middle.x + 420, horizon - 30}, {460, 100}, mix(c.sky, c.main, 0.4f));
    drawAcacia(p, {middle.x - 70, horizon}, 0.8f, mix(c.field, c.main, 0.75f));
    // Smaller and nearer to the field colour than the first tree, so it seems to stand further
    // away.
    drawAcacia(p, {middle.x + 90, horizon}, 0.45f, mix(c.field, c.main, 0.5f));
    const Rect plain{all.x, all.y, all.w, horizon - all.y};
    p.rect(plain, Paint::vertical(plain, mix(c.sky, look::sunLight, 0.6f), mix(c.field, c.main, 0.4f)));

    // Halfway between 690 below the middle and the lower edge, plus 20. With the middle at 0 and
    // the edge at -960, that is -805.
    const Vec2 pool{middle.x + 170, (middle.y - 690 + all.y) / 2 + 20};
    p.ellipse(pool, {320, 78}, mix(c.sky, c.field, 0.4f));
    p.ellipse(pool, {290, 60}, mix(c.pop, white, 0.4f));
    look::drawRipples(p, Rect::centred(pool, {300, 60}), 5);
    p.picture("flamingo", pool + Vec2{120, 50}, 150);
    p.picture("rock", pool + Vec2{-460, 10}, 110);
    // Twelve tufts, 98 apart, put the last foot 1078 from the left edge. They start 6 below the
    // lower edge, which hides their roots.
    for (int tuft = 0; tuft < 12; ++tuft) {
        const Vec2 foot{all.x + 98 * static_cast<float>(tuft), all.y - 6};
        const float height = 60 + look::scatter(tuft, 70), lean = 8 * look::sway(1.1f, tuft);
        // The square of side lowers both outer blades by 24 and leaves the middle one at full
        // height.
        for (float side : {-1.0f, 0.0f, 1.0f})
            p.polygon({foot + Vec2{side * 14 - 14, 0}, foot + Vec2{side * 14 + 14, 0},
                       foot + Vec2{side * 44 + lean, height - 24 * side * side}},
                      mix(c.main, c.deep, tuft % 2 ? 0.15f : 0.35f));
    }
}

}  // namespace Tovani::Game::Casual::ZezezuRedeva
