/*
 * Paints the washing yard, the socks and the basket, keeping no state of its own; whatever moves
 * in the yard is worked out from the clock. drawYard goes from back to front, so the order of its
 * calls decides what covers what. Socks and basket both take their look from a Dye, which ties
 * each colour number to one sign and one colour.
 */
#include "games/casual/colorcatch/yard.h"

#include "games/casual/colorcatch/rules.h"
#include "platform/kit/scenery/pickets.h"
#include "platform/look/rope.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::ColorCatch {

using namespace engine;

namespace {

// Pale washing far away, which nobody takes for a sock.
void drawSheets(Painter& p, Vec2 from, Vec2 to, const look::Palette& c) {
    const look::RopeLook rope{5, mix(c.field, c.deep, 0.15f), 50};
    look::drawRope(p, from, to, rope);
    for (int i = 0; i < 5; ++i) {
        const Vec2 at = look::onRope(from, to, rope, 0.1f + 0.2f * i);
        // Sheets alternate between wide long ones and narrow short ones, 172 with a drop of 210
        // and 124 with 140; the wind shifts only the lower corners, so the pegged edge stays
        // still.
        const float wind = 16 * look::sway(1.7f, i), half = i % 2 ? 62 : 86, drop = i % 2 ? 140 : 210;
        const Vec2 corners[]{at + Vec2{-half, 10}, at + Vec2{half, 10}, at + Vec2{half + wind + 10, -drop},
                             at + Vec2{-half + wind, -drop - wind * 0.5f}};
        p.fill(Path::rounded(corners, 18), Paint::linear(at, white, at - Vec2{0, drop}, mix(white, c.field, 0.35f)));
        for (float side : {-0.7f, 0.7f}) p.roundBox(Rect::centred(at + Vec2{half * side, 10}, {11, 32}), 5, c.field);
    }
}

void drawBubble(Painter& p, Vec2 at, float radius) {
    p.circle(at, radius, Paint::radial(at, radius, white.alpha(0.08f), white.alpha(0.6f)));
    p.circle(at + Vec2{0.35f, 0.4f} * radius, radius * 0.2f, white);
}

}  // namespace

Dye dyeOf(int color, const look::Palette& c) {
    // The palette is known only at the call, so the table is built anew each time; color must lie
    // in 0 to 3, the table's range.
    const Dye all[colors]{
        {c.main, "ui/heart"}, {c.pop, "ui/leaf"}, {look::sun, "ui/star"}, {look::valueColor(8), "ui/drop"}};
    return all[color];
}

void drawYard(Painter& p, Rect all, const look::Palette& c) {
    constexpr float lawn = -400;
    look::drawSky(p, {all.x, lawn, all.w, all.top() - lawn}, {c.field, c.sky, {330, 380}, 560},
                  {{{-400, 420}, 250}, {{420, 300}, 200}, {{300, all.top() - 250}, 170, 0.3f}});
    const Color bush = mix(c.sky, c.pop, 0.28f), grass = mix(c.sky, c.pop, 0.48f);
    for (int i = 0; i < 7; ++i) p.circle({all.x + i * 180.0f, lawn + 170 + look::scatter(i, 70)}, 135, bush);
    drawSheets(p, {all.x - 20, 170}, {all.right() + 20, 200}, c);
    for (float y : {lawn + 50, lawn + 140}) p.rect({all.x, y, all.w, 24}, look::sand);
    drawPickets(p, {all.x - 18, lawn - 10, all.w + 18, 220}, 60, 88, look::paper);
    const Rect ground{all.x, all.y, all.w, lawn - all.y};
    p.rect(ground, Paint::vertical(ground, grass, mix(c.pop, c.deep, 0.1f)));
    for (int i = 0; i < 12; ++i) p.picture("daisy", look::scatter(i, {all.x, all.y + 40, all.w, ground.h - 90}), 60);
    p.picture("bucket", Vec2{-450, lawn - 10}, 170);
    p.picture("bubbles", Vec2{-440, lawn + 90 + 6 * look::sway(2)}, 100);
    p.picture("lotion-bottle", Vec2{470, lawn}, 160);
    p.picture("soap", Vec2{420, lawn - 70}, 100);
    for (int i = 0; i < 8; ++i) {
        // Bubbles rise 60 units a second and start again after 1500, so one round takes 25 s; each
        // starts at its own height.
        const float risen = look::wrapped(look::scatter(i, 1500, 1) + static_cast<float>(Time::now) * 60, 1500);
        // The size grows over the first 100 units and shrinks over the last 60, so the jump back
        // to the lawn isn't seen: at 1470 the factor is 30 / 60, half size.
        const float radius = (18 + look::scatter(i, 22, 2)) * std::min({1.0f, risen / 100, (1500 - risen) / 60});
        drawBubble(p, {(i % 2 ? 1 : -1) * (400 + look::scatter(i, 100)) + 24 * look::sway(1, i), lawn + risen}, radius);
    }
    look::drawRope(p, {all.x - 10, lineHeight + 26}, {all.right() + 10, lineHeight + 26},
                   {9, mix(c.deep, c.field, 0.3f), 26});
}

void drawSock(Painter& p, Vec2 at, Dye dye, float size, float degrees) {
    p.push(at, degrees, {size, size});
    // The same bent line is stroked three times, each thinner: a white rim, a dark edge moved down
    // 3, then the dye's own colour.
    const Vec2 shape[]{{14, 46}, {14, -30}, {-34, -48}};
    p.line(shape, 82, white);
    p.push({0, -3});
    p.line(shape, 68, look::shaded(dye.color));
    p.pop();
    p.push({1, 2});
    p.line(shape, 62, dye.color);
    p.pop();
    p.pie({-34, -46}, 31, 110, 290, look::lit(dye.color));
    look::lipBox(p, {-26, 56, 80, 34}, 13, white, white, look::sand, 6);
    p.picture(dye.sign, Vec2{14, 2}, 48, white);
    p.pop();
}

void drawBasket(Painter& p, float half, float corner, const look::Palette& c, int glowing, float glow) {
    const float inner = half * 0.6f, straight = half - corner;
    for (int side = 0; side < colors; ++side) {
        const Dye dye = dyeOf(side, c);
        const Color color = mix(dye.color, white, side == glowing ? glow * 0.6f : 0);
        // Side 1 is turned by -90 and so lies clockwise of side 0, the order that colorAfter in
        // rules.cpp relies on.
        p.push({}, -90.0f * side);
        Path band;
        // Each arc covers half a rounded corner, 45 degrees, so neighbouring bands meet on the
        // diagonal.
        band.arc({straight, straight}, corner, 45, 90).arc({-straight, straight}, corner, 90, 135);
        band.lineTo({-inner * 0.8f, inner * 0.8f}).lineTo({inner * 0.8f, inner * 0.8f}).close();
        p.fill(band, Paint::linear({0, half}, mix(color, look::lit(color), 0.5f), {0, inner}, color));
        for (float x : {-1.0f, 0.0f, 1.0f})
            p.picture(dye.sign, Vec2{x * 138, (half + inner) / 2 + 8}, x == 0 ? 92 : 54,
                      white.alpha(x == 0 ? 1 : 0.6f));
        p.pop();
    }
    // Drawn last, to cover the bands' inner edges, which reach in to 0.8 of inner.
    p.picture("wicker", Vec2{}, 2 * inner + 30);
}

}  // namespace Tovani::Game::Casual::ColorCatch
