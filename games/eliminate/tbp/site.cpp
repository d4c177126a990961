/*
 * Paints the toy building site and works out where the board fits on the screen. The scenery takes
 * its ground line from the same Yard that places the board, so the two stay together on each
 * screen size. Painting goes from back to front: what is drawn later covers what came before.
 */
#include "games/eliminate/tbp/site.h"

#include "engine/scene/stage.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::TBP {

using namespace engine;

namespace {

// Two rails with a zigzag between them, from (0, 0) along x.
void drawGirder(Painter& p, Vec2 from, float degrees, float length, float width, Color behind) {
    p.push(from, degrees);
    p.rect({0, 0, length, width}, behind);
    // A length of 300 and a width of 40 give 7 struts of about 43 each. Odd and even ones slope in
    // opposite ways, so their ends meet in a zigzag. A girder shorter than its width gets none,
    // and the division by `struts` is not reached.
    const int struts = static_cast<int>(length / width);
    for (int i = 0; i < struts; ++i)
        p.line({length * i / struts, i % 2 ? 4 : width - 4}, {length * (i + 1) / struts, i % 2 ? width - 4 : 4}, 7,
               look::sunLip);
    for (float y : {3.0f, width - 3}) p.line({0, y}, {length, y}, 10, look::sun);
    p.pop();
}

}  // namespace

float belowButtons() { return std::max(50.f, stage().bottomInset + 16); }

// The inset inside belowButtons() is taken off again: with no inset the last value is 162 + 50 =
// 212, and from an inset of 34 upwards it stays at 162 + 16 = 178.
Yard::Yard() : BoardFit(height, 0.5f, 162 + belowButtons() - stage().bottomInset) {}

void drawSite(Painter& p, Rect all, const look::Palette& c) {
    const Yard yard;
    // The foot of the yard, its top less its scaled height, is where the earth begins.
    const float ground = all.centre().y + yard.top - yard.scale * Yard::height, roofs = all.centre().y + 400;
    // The town reaches one unit into the sky, so no gap shows between them.
    const Rect sky{all.x, roofs, all.w, all.top() - roofs}, town{all.x, ground, all.w, roofs - ground + 1};
    const Color houses = mix(c.field, c.main, 0.55f);
    look::drawSky(
        p, sky, {.above = c.field, .below = mix(c.sky, look::sunLight, 0.45f), .light = {250, roofs + 260}, .sun = 90},
        {{{-280, all.top() - 110}, 240, 0.7f}, {{250, all.top() - 70}, 200, 0.7f}});
    for (float x : {all.x, all.centre().x}) p.picture("skyline", Rect{x, roofs - 4, 540, 443}, houses);
    p.rect(town, Paint::vertical(town, houses, mix(c.main, c.deep, 0.4f)));
    const Rect earth{all.x, all.y, all.w, ground - all.y};
    p.rect(earth, Paint::vertical(earth, mix(c.deep, look::sunLip, 0.45f), c.deep));
    for (int i = 0; i < 22; ++i)
        p.ellipse(look::scatter(i, earth), Vec2{20, 12} * (0.6f + look::scatter(i, 1, 2)), c.field.alpha(0.16f));
    p.rect({all.x, ground - 16, all.w, 32}, c.pop);
}

void drawShaft(Painter& p, Rect well, float rim, float cell, const look::Palette& c) {
    const Color night = mix(c.deep, look::night, 0.62f), dusk = mix(c.deep, c.main, 0.1f);
    p.rect(well, Paint::vertical(well, night, dusk));
    look::drawStars(p, {well.x, well.centre().y + 100, well.w, well.h / 2 - 120}, 7);
    p.picture("skyline", Rect{well.x, well.y, well.w, well.w * 0.82f}, night.alpha(0.55f));
    // Starts one cell in and stops before the right edge, so only inner lines are drawn: 9 for a
    // well of ten cells. The margin of 1 absorbs rounding in the repeated additions.
    for (float x = well.x + cell; x < well.right() - 1; x += cell)
        p.rect({x - 1.5f, well.y, 3, well.h}, white.alpha(0.07f));
    for (float y = well.y + cell; y < well.top() - 1; y += cell)
        p.rect({well.x, y - 1.5f, well.w, 3}, white.alpha(0.04f));
    // A girder turned by 90 degrees has its width to the left of its starting point. The right
    // mast therefore starts a whole rim further out, and both stand 2 units clear of the well.
    for (float x : {well.x - 2, well.right() + rim + 2}) drawGirder(p, {x, well.y}, 90, well.h, rim, c.deep);
    drawGirder(p, {well.x - rim - 8, well.top() + 2}, 0, well.w + 2 * rim + 16, rim + 8, c.deep);
    const Rect footing{well.x - rim - 14, well.y - 34, well.w + 2 * rim + 28, 34};
    look::lipBox(p, footing, 10, look::lit(c.pop), c.pop, look::shaded(c.pop), 12);
    // i / 7.0f runs from 0 to 1, so the first and last of the eight bolts sit 30 units from the
    // ends of the footing.
    for (int i = 0; i < 8; ++i)
        p.circle({mix(footing.x + 30, footing.right() - 30, i / 7.0f), footing.y + 16}, 6, look::paper);
}

void drawSignHead(Painter& p, Rect box, std::string_view title, Color head) {
    const Rect top{box.x, box.top() - 80, box.w, 80};
    // The radius of 44 is that of the panels' own boxes; a panel with another radius would show
    // its corners behind the head.
    p.roundBox(top, {44, 44, 0, 0}, head);
    for (float x : {top.x + 36, top.right() - 36}) p.circle({x, top.centre().y}, 7, look::lit(look::lit(head)));
    p.text(title, top.centre(), look::body(look::noteSize, white));
}

}  // namespace Tovani::Game::Eliminate::TBP
