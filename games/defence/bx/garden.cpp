/*
 * Paints the bed, the balls and the cells for the field. drawBed goes from back to front: sky,
 * park, warning line, pergola and terrace, each covering part of the one before. Nothing is
 * remembered between frames: movement comes from the clock, from sway and from the cell's own
 * state. Counters passed as n or i give each flower its own turn and rhythm.
 */
#include "games/defence/bx/garden.h"

#include "platform/kit/ridge.h"
#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Defence::BX {

using namespace engine;

namespace {

// One grid step in drawing units.
constexpr float side = stepX * unit;

// Sky, hills, lawn and avenue are all placed from this height, so they move together when it
// changes.
constexpr float horizon = 560;
constexpr Color thicket = rgb(0x0F5C5C);

// Each n turns the bloom by another 50 degrees and shifts its sway, so neighbours don't look
// alike.
void drawRose(Painter& p, Vec2 at, float size, int n) {
    static const Picture bloom("bloom");
    p.picture(bloom, at, size, white, 50.0f * n + 6 * look::sway(1.3f, n));
}

// The tint lets the same picture serve for the darker bushes in front.
void drawSprig(Painter& p, Vec2 at, float size, int n, Color tint = white) {
    static const Picture sprig("sprig");
    p.picture(sprig, at, size, tint, 77.0f * n + 4 * look::sway(1.1f, n));
}

void drawEveningSky(Painter& p, const look::Palette& c, float top) {
    const Color high = mix(c.field, c.main, 0.3f), low = rgb(0xFFF0D2);
    // The second area carries the sky 900 above the bed, for screens that show more than the bed's
    // height.
    const Rect sky{-700, horizon - 20, 1400, top - horizon + 20}, above{-700, top, 1400, 900};
    p.rect(above, Paint::linear({0, top}, c.field, {0, top + 260}, c.sky));
    p.rect(sky, Paint::vertical(sky, high, low));
    p.circle({270, horizon + 190}, 170, look::paper.alpha(0.35f));
    p.circle({270, horizon + 190}, 120, rgb(0xFFFBE6));
    // Clouds drift by 7 a second and come round after 1500; the higher ones are larger and
    // fainter.
    for (int i = 0; i < 4; ++i)
        look::drawCloud(p, {comingRound(410.0f * i + 7 * Time::now, 1500), horizon + 290 + 120.0f * i}, 260 + 40.0f * i,
                        white.alpha(0.55f - 0.08f * i));
    const Rect hills{-700, horizon - 20, 1400, 0};
    Ridge{horizon + 130, 46, 760, 380}.draw(p, hills, mix(c.field, c.main, 0.22f), c.sky);
    Ridge{horizon + 50, 30, 520}.draw(p, hills, mix(c.sky, c.pop, 0.5f), mix(c.sky, c.pop, 0.35f));
}

// A mown lawn, and an avenue that leads to the glasshouse.
void drawPark(Painter& p, const look::Palette& c) {
    const Rect lawn{-700, -20, 1400, horizon + 20};
    p.rect(lawn, Paint::vertical(lawn, rgb(0xB4EBC6), c.pop));
    // Stripes widen from 65 at the horizon to 210 at the bottom, as if seen from afar. -1.5 and 1
    // are mirror images, from 130 to 195 on each side, and leave the middle to the avenue.
    for (float i : {-3.5f, -2.5f, -1.5f, 1.0f, 2.0f, 3.0f})
        p.polygon({{130 * i, horizon}, {130 * i + 65, horizon}, {420 * i + 210, -20}, {420 * i, -20}},
                  white.alpha(0.13f));
    p.polygon({{-44, horizon}, {44, horizon}, {270, -20}, {-270, -20}},
              Paint::vertical(lawn, look::paper, rgb(0xFFCDBE)));
    p.picture("glasshouse", Vec2{0, horizon + 140}, 330, white.alpha(0.92f));
    for (int i = 0; i < 4; ++i)
        for (float x : {-1.0f, 1.0f}) {
            // Grows faster with each tree: 1, 1.32, 1.96, 2.92. It sets size, distance from the
            // avenue and how low the foot stands, and the far ones are painted first so that near
            // ones cover them.
            const float near = 1 + 0.16f * i * (i + 1);
            const Vec2 foot{x * (190 + 72 * near + 22 * i), horizon + 130 - 160 * near};
            p.ellipse(foot - Vec2{22 * near, 0}, Vec2{42, 8} * near, thicket.alpha(0.16f));
            p.picture("cypress", foot + Vec2{0, 66 * near}, 136 * near, white.alpha(0.6f + 0.13f * i),
                      look::sway(1, i));
        }
    for (int i = 0; i < 7; ++i) {
        p.push(drifting(i, {-450, 0, 900, 1400}, -60 * static_cast<float>(Time::now), 40), 60 * look::sway(1.7f, i));
        p.ellipse({}, {13, 7}, white.alpha(0.6f));
        p.pop();
    }
}

// Its posts and beam are the walls; the roses hardly reach over them.
void drawPergola(Painter& p, Rect bed) {
    for (float x : {-1.0f, 1.0f}) {
        p.rect({x < 0 ? bed.x - 500 : bed.right(), bed.y, 500, bed.h}, thicket);
        for (int i = 0; i < 13; ++i) drawSprig(p, {x * (548 + look::scatter(i, 16)), 30 + 112.0f * i}, 190, i);
        // The 7s put the inner edge of the 14 wide post exactly on the side of the bed, left and
        // right alike.
        p.rect({x * (bed.right() + 7) - 7, bed.y, 14, bed.h}, look::paper);
        for (int i = 0; i < 8; ++i)
            drawRose(p, {x * (526 + look::scatter(i, 14)), 150 + 168.0f * i + 36 * x}, 84 + look::scatter(i, 36, 1), i);
    }
    // The square lifts the outer sprigs into an arch: the ends stand 55 higher than the middle.
    for (int i = 0; i < 11; ++i) drawSprig(p, {110.0f * (i - 5), bed.top() + 10 + 2.2f * (i - 5) * (i - 5)}, 130, i);
    look::lipBox(p, {-700, bed.top() + 8, 1400, 22}, 0, white, look::paper, look::sand, 8);
    // Roses grow towards the corners, from 64 in the middle to 127 at the ends.
    for (int i = 0; i < 7; ++i)
        drawRose(p, {166.0f * (i - 3), bed.top() + 20 + 3.0f * (i - 3) * (i - 3)}, 64 + 7.0f * (i - 3) * (i - 3), i);
}

// The brick wall that the ladybird walks on, and the bushes before it.
void drawTerrace(Painter& p, const look::Palette& c) {
    p.rect({-700, -900, 1400, 880}, mix(c.main, c.deep, 0.75f));
    for (int row = 0; row < 6; ++row)
        for (int i = 0; i < 9; ++i)
            p.roundBox({-700 + 150.0f * i + 75 * (row % 2), -140 - 66.0f * row, 142, 58}, 12,
                       mix(c.lit(), c.deep, 0.2f + 0.09f * row + look::scatter(i + 9 * row, 0.14f)));
    for (int i = 0; i < 7; ++i)
        look::lipBox(p, {-698 + 200.0f * i, -62, 196, 48}, 12, white, look::paper, look::sand, 14);
    for (int i = 0; i < 10; ++i) {
        const float x = 122 * (i - 4.5f);
        // The bushes rise at the sides, from about -437 beside the middle to -178 at the ends,
        // which keeps the centre of the terrace open.
        drawSprig(p, {x, -440 + x * x / 1150}, 270, i, mix(white, thicket, 0.3f));
    }
    for (int i = 0; i < 6; ++i) {
        const float x = 196 * (i - 2.5f);
        drawRose(p, {x, -400 + x * x / 1100}, 120 + look::scatter(i, 50), i);
    }
}

}  // namespace

void drawBed(Painter& p, const look::Palette& c, bool danger) {
    // Walls and beam are drawn from the same sideWall and topWall as the bed, so a change there
    // moves the picture too.
    const Rect bed{-sideWall * unit, -20, 2 * sideWall * unit, topWall * unit + 20};
    drawEveningSky(p, c, bed.top());
    drawPark(p, c);
    // The dashed line pulses in berry while danger is set, and is plain white otherwise.
    const Color warning = danger ? look::berry.alpha(0.7f + 0.3f * look::sway(8)) : white.alpha(0.75f);
    for (int i = 0; i < 16; ++i) p.roundBox({bed.x + 16 + 60.0f * i, 1.5f * side - 10, 36, 10}, 5, warning);
    drawPergola(p, bed);
    drawTerrace(p, c);
}

// Shared by flying balls, the spots that run home and the middle of an AddBall cell, so all three
// look the same.
void drawSpot(Painter& p, const look::Palette& c, Vec2 at) {
    p.circle(at, 22, white);
    p.circle(at, 17, Paint::radial(at + Vec2{6, 8}, 20, c.shaded(), look::ink));
}

// Coins and extra balls carry no number and return early; only the pots below show Count.
void drawCell(Painter& p, const look::Palette& c, const Cell& cell, Vec2 at) {
    if (cell.kind == Cell::AddCoin) return p.picture("coin", at, 70, white, 10 * look::sway(3, cell.column));
    if (cell.kind == Cell::AddBall) {
        p.circle(at, 34, white);
        p.ring(at, 34 * (1 + 0.1f * look::sway(10, cell.column)), 9, c.pop);
        return drawSpot(p, c, at);
    }
    const Color clay = GetColorFromCount(cell.Count), dark = mix(clay, c.deep, 0.5f);
    // A hit presses the pot in and lets it go within 0.1: the scale is 0.95 at 0.025, 0.9 at 0.05
    // and 1 again at 0.1.
    const float pulse = 1 - 0.1f * clamp01(1 - std::fabs(cell.sinceHit - 0.05f) / 0.05f);
    // Pots near the floor tremble, each column out of step with the next.
    p.push(at, cell.nearFloor() ? 3 * look::sway(18, cell.column) : 0, {pulse, pulse});
    // A radius of 51 on a box of 102 makes the shadow a full circle for round pots.
    p.roundBox({-58, -64, 102, 102}, cell.kind == Cell::round ? 51 : 24, c.deep.alpha(0.22f));
    for (float lean : {-48.0f, 40.0f}) {
        // Both leaves turn about the same point on the rim, one to each side.
        p.push({0, 46}, lean + 8 * look::sway(2, cell.column));
        p.ellipse({0, 17}, {9, 18}, lean < 0 ? c.pop : mix(c.pop, thicket, 0.5f));
        p.pop();
    }
    if (cell.kind == Cell::round) {
        p.circle({0, -3}, 51, dark);
        p.circle({0, 3}, 49, Paint::radial({18, 26}, 70, look::lit(clay), clay));
        p.roundBox({-30, 36, 60, 17}, 8, dark);
    } else {
        p.roundBox({-48, -52, 96, 90}, {0, 0, 24, 24}, dark);
        p.roundBox({-48, -43, 96, 66}, {0, 0, 22, 22}, Paint::linear({-48, 0}, mix(clay, dark, 0.5f), {20, 0}, clay));
        p.rect({-48, 21, 96, 9}, dark);
        p.roundBox({-53, 29, 106, 23}, 9, look::lit(clay));
    }
    // Three digits get a smaller size to stay within the pot.
    TextStyle number = look::round(cell.Count > 99 ? 42 : 52, white);
    number.outline = 5, number.outlineColor = mix(dark, c.deep, 0.7f);
    p.text(concat(cell.Count), {0, -8}, number);
    p.pop();
}

}  // namespace Tovani::Game::Defence::BX
