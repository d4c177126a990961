/*
 * Paints the backdrop from back to front: sky, horizon, sea, boat, beach and finally the table.
 * Later shapes cover earlier ones, so the order of the calls makes the depth. Nothing is stored
 * between frames; whatever moves takes its place from a sine of the clock.
 */
#include "games/agile/ppk/seaside.h"

#include <cmath>

#include "engine/core/time.h"
#include "games/agile/ppk/rules.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::PPK {

using namespace engine;

namespace {

void drawTable(Painter& p, const look::Palette& c) {
    // The near edge lies exactly where a ball costs a life, so the rule matches what is seen. The
    // top narrows from 1000 there to 660 at the far edge.
    constexpr float far = -350, near = GameManager::tableHeight, farHalf = 330, nearHalf = 500;
    const Color wood = mix(c.main, c.deep, 0.55f);
    // The legs begin behind the front board, which is 34 high and drawn later, so their upper ends
    // stay hidden.
    for (float side : {-1.0f, 1.0f}) p.line({side * 400, near - 20}, {side * 430, near - 250}, 34, wood);
    p.ellipse({0, near - 250}, {560, 40}, c.deep.alpha(0.12f));
    p.polygon({{-nearHalf, near}, {nearHalf, near}, {nearHalf, near - 34}, {-nearHalf, near - 34}},
              mix(c.main, c.deep, 0.4f));
    p.polygon({{-farHalf, far}, {farHalf, far}, {nearHalf, near}, {-nearHalf, near}},
              Paint::vertical({0, near, 0, far - near}, mix(c.main, c.field, 0.35f), c.main));
    constexpr float edge = 12;
    // Set in from the corners so that the line, 9 wide, stays on the table top.
    const Vec2 rim[]{{-farHalf + edge, far - 6},
                     {farHalf - edge, far - 6},
                     {nearHalf - edge, near + 8},
                     {-nearHalf + edge, near + 8}};
    p.line(rim, 9, white.alpha(0.85f), true);
    p.line({0, far - 6}, {0, near + 8}, 7, white.alpha(0.6f));
}

}  // namespace

void drawSeaside(Painter& p, Rect all, const look::Palette& c) {
    const auto now = static_cast<float>(Time::now);
    constexpr float horizon = 60, shore = -250;
    look::drawSky(p, {all.x, horizon, all.w, all.top() - horizon}, {c.field, c.sky, {250, horizon + 210}},
                  {{{-340, horizon + 330}, 270}, {{400, horizon + 400}, 220}});
    // Both are centred on the horizon, and the sea painted next covers their lower halves.
    p.ellipse({-420, horizon}, {300, 90}, mix(c.sky, c.main, 0.26f));
    p.ellipse({-190, horizon}, {190, 46}, mix(c.sky, c.main, 0.2f));

    const Rect sea{all.x, shore, all.w, horizon - shore};
    p.rect(sea, Paint::vertical(sea, mix(c.field, c.main, 0.5f), mix(c.field, c.sky, 0.2f)));
    p.picture("sailboat", Vec2{360 + 24 * std::sin(now * 0.2f), horizon + 34 + 4 * std::sin(now * 1.3f)}, 120,
              white.alpha(0.85f), 3 * std::sin(now));
    look::drawRipples(p, sea, 8);

    const Rect beach{all.x, all.y, all.w, shore - all.y};
    // The two foam patches move against each other: when the left one is 14 up, the right one is
    // 14 down.
    const float wash = 14 * std::sin(now * 0.8f);
    p.ellipse({-200, shore - 30 + wash}, {620, 62}, white.alpha(0.7f));
    p.ellipse({420, shore - 30 - wash}, {520, 56}, white.alpha(0.7f));
    // The sand starts 40 below the shore and hides the lower part of the foam, leaving its moving
    // upper edge in view.
    p.rect({beach.x, beach.y, beach.w, beach.h - 40},
           Paint::vertical(beach, look::paper, mix(look::sand, look::paper, 0.3f)));
    p.ellipse({-220, shore - 52}, {600, 46}, look::paper);
    p.ellipse({430, shore - 50}, {480, 42}, look::paper);
    p.picture("palm-tree", Vec2{-462, shore + 130}, 420);
    // Covers the foot of the palm so that it seems to stand in the sand.
    p.ellipse({-470, shore - 34}, {120, 34}, look::paper);
    p.picture("spiral-shell", Vec2{440, -880}, 84, white, 12);
    p.picture("spiral-shell", Vec2{-470, -820}, 60, white, -14);
    drawTable(p, c);
}

}  // namespace Tovani::Game::Agile::PPK
