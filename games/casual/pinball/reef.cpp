/*
 * Paints the table as a lagoon, from back to front. drawLagoon fills the background, drawReef
 * covers its edges with rock and sand, and the claws, bouncers, diamonds and pearls go on top.
 * Positions and sizes of the playing parts are table values times unit, so the pictures follow the
 * same constants as the rules. The functions read the state and the clock but change neither.
 */
#include "games/casual/pinball/reef.h"

#include "engine/scene/ease.h"
#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/plants.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::Pinball {

using namespace engine;

namespace {

constexpr float wall = halfWidth * unit, bedAt = (spikesAt - 0.2f) * unit;
constexpr Color shellRed = rgb(0xF4483F), seaSand = rgb(0xFFE3A8);

void drawUrchin(Painter& p, Vec2 at, int index) {
    // Nine spines, from -10 to 190 degrees, fan out over the upper side. The body is painted last
    // and hides their bases.
    for (float angle = -10; angle < 200; angle += 25) {
        const Vec2 way = Vec2{1, 0}.rotated(angle + 5 * look::sway(2, index));
        p.polygon({at + way.perpendicular() * 16, at + way * 78, at - way.perpendicular() * 16}, rgb(0xE668D8));
    }
    p.circle(at, 40, Paint::radial(at + Vec2{14, 18}, 60, rgb(0xB455D6), rgb(0x5B2391)));
}

// The right half of the rim, from below.
std::vector<Vec2> rimStones() {
    std::vector<Vec2> half;
    const Vec2 corner = Vec2{halfWidth - roofCorner, roof - roofCorner} * unit;
    // Centres lie 46 outside the wall while drawReef gives the stones a radius of 50, so they
    // reach 4 into the table and leave no gap along it.
    for (float y = -340; y < corner.y - 30; y += 78) half.push_back({wall + 46, y});
    // Ten stones, the last at 94.5 degrees, carry the row just past the top of the corner.
    for (float angle = 0; angle < 96; angle += 10.5f)
        half.push_back(corner + Vec2{roofCorner * unit + 46, 0}.rotated(angle));
    return half;
}

}  // namespace

void drawLagoon(Painter& p, Rect screen, const Theme& theme, const look::Palette& palette) {
    p.rect({screen.x, 200, screen.w, screen.top() - 200},
           Paint::linear({0, screen.top() - 250}, mix(palette.sky, theme.sea, 0.2f), {0, 500}, theme.sea));
    // Reaches 20 beyond the walls, where the rim stones later cover its edge.
    const Rect water{-wall - 20, bedAt - 60, 2 * wall + 40, roof * unit + 80 - bedAt};
    const Color shallow = mix(rgb(0x2477D4), theme.reef, 0.15f), far = mix(palette.deep, shallow, 0.55f);
    p.roundBox(water, {roofCorner * unit + 20, roofCorner * unit + 20, 0, 0},
               Paint::vertical(water, shallow, mix(palette.deep, look::night, 0.25f)));
    for (float x : {-90.0f, 110.0f, 260.0f})
        drawLightShaft(p, {x - 30, 720}, 70, {x - 280, -100}, 150, white.alpha(0.11f + 0.03f * look::sway(1, int(x))));
    // Sides alternate, and each plant stands 32 nearer the middle and is 66 shorter than the last,
    // from 560 down to 230, which keeps the centre open.
    for (int i = 0; i < 6; ++i)
        drawKelp(p, {(i % 2 ? 1.0f : -1.0f) * (410 - 32.0f * static_cast<float>(i)), -480},
                 560 - 66.0f * static_cast<float>(i), 30, i, far);
    drawBubbles(p, {-350, -560, 700, 1200}, {.count = 10, .radius = 15, .speed = 46, .color = white.alpha(0.2f)});
    const float now = static_cast<float>(Time::now);
    for (int i = 0; i < 3; ++i)
        p.picture("fish",
                  {490 - look::wrapped(now * 38 + look::scatter(i, 240), 980), 130 + 52.0f * static_cast<float>(i)}, 62,
                  white.alpha(0.22f));
}

void drawReef(Painter& p, Rect screen, const Theme& theme) {
    // Built once, as it depends on constants alone; the loop below mirrors it for the left side.
    static const std::vector<Vec2> stones = rimStones();
    const Color rock = theme.reef, shade = look::shaded(rock);
    for (int i = -2; i <= 2; ++i) drawUrchin(p, {104.0f * static_cast<float>(i), bedAt - 6}, i);
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 pivot = Flipper{side}.pivot() * unit, top = Vec2{side * halfWidth, slopeTop} * unit;
        // One width serves both sides because the screen rectangle is centred on x = 0: the left
        // piece ends at -wall - 36.
        p.rect({side > 0 ? wall + 36 : screen.x, bedAt, screen.right() - wall - 36, 400 - bedAt}, shade);
        p.polygon({pivot, top, {side * 540, top.y}, {side * 540, bedAt - 40}, {pivot.x + side * 20, bedAt - 40}},
                  shade);
        // The line is as thick as twice slopeRadius, so its upper edge is where the slope's
        // surface lies.
        p.line(pivot, top, 2 * slopeRadius * unit, Paint::linear(top, look::lit(rock), pivot, rock));
        for (size_t i = 0; i < stones.size(); ++i) {
            const Vec2 at = stones[i] * Vec2{side, 1};
            p.circle(at, 50,
                     Paint::radial(at + Vec2{18, 24}, 80, look::lit(rock), mix(rock, shade, i % 2 ? 0.2f : 0.6f)));
        }
        p.picture("coral", {side * 440, 730}, 200, white, -side * 14 + 2 * look::sway(1.2f));
        p.picture("coral", {side * 430, bedAt + 110}, 240, white, side * 6);
    }
    p.picture("tropical-fish", {496, 160 + 10 * look::sway(1.5f)}, 96);
    p.picture("spiral-shell", {-498, 20}, 84, white, 12);
    // Painted after the urchins, so the sand buries everything of them below bedAt - 30.
    const Rect sand{screen.x, screen.y, screen.w, bedAt - 30 - screen.y};
    for (float x = -480; x < 540; x += 240) p.ellipse({x, sand.top()}, {170, 26}, seaSand);
    p.rect(sand, Paint::vertical(sand, seaSand, rgb(0xF2BE7C)));
    for (int i = 0; i < 14; ++i) p.ellipse(look::scatter(i, sand), {12, 7}, rgb(0xE2A766));
}

void drawClaw(Painter& p, const Flipper& flipper) {
    static const Path finger = Path::svg(
        "M0-34C40-36 140-26 202-18C222-14 222 8 204 10C170 8 130 6 104 14C80 56 30 58 0 36C-44 30-44-30 0-34Z");
    static const Path thumb = Path::svg("M-10-16C30-20 80-14 112-18C96 16 40 34-6 20Z");
    // 0 when fully raised and 1 at rest, so the thumb stands 24 degrees off at rest and shuts as
    // the flipper swings up.
    const float open = (Flipper::raised - flipper.degrees) / (Flipper::raised - Flipper::rest);
    // The claw is drawn pointing right; for the right flipper, side 1, the scale of -1 mirrors it.
    p.push(flipper.pivot() * unit, 0, {-flipper.side, 1});
    // The path is roughly one table unit long, so stretching it by Flipper::length matches the
    // flipper that the balls meet.
    p.push({}, flipper.degrees, {Flipper::length, 1});
    p.push({84, -28}, -24 * open);
    p.fill(thumb, mix(shellRed, look::shaded(shellRed), 0.6f));
    p.pop();
    p.fill(finger, Paint::linear({0, 36}, rgb(0xFF9670), {0, -34}, shellRed));
    for (float x : {30.0f, 58.0f, 86.0f}) p.circle({x, 8}, 9 - x / 25, rgb(0xFFD2B0));
    p.pop();
    // Drawn after the rotation is popped, so the joint stays still while the claw swings.
    p.circle({-6, 0}, 22, look::shaded(shellRed));
    p.pop();
}

void drawBouncer(Painter& p, Vec2 at, float size) {
    const float radius = bouncerRadius * unit * size;
    p.circle(at, radius, Paint::radial(at, radius, rgb(0xFFE9A8), rgb(0xFF9E45)));
    p.picture("blowfish", at, radius * 2.1f);
}

void drawDiamond(Painter& p, const Diamond& diamond) {
    const bool urgent = diamond.timeToEnd < 3;
    const float age = Diamond::lifetime - diamond.timeToEnd, radius = Diamond::radius * unit - 6;
    // The entrance runs on shown, which also counts while the rules wait and timeToEnd stands
    // still.
    const float size = ease::outBack(clamp01(diamond.shown / 0.26f)) * (urgent ? 1 + 0.07f * look::sway(14) : 1);
    const Color color = diamondColors[diamond.level - 1];
    p.push(diamond.at * unit, 0, {size, size});
    p.glow({}, {140, 140}, color.alpha(0.4f));
    p.ring({}, radius, 12, white.alpha(0.3f));
    // The arc grows clockwise from the top as time is used up: after 2.5 of 10 seconds it covers a
    // quarter, and a full ring means the end.
    p.arc({}, radius, 12, 90 - 360 * clamp01(age / Diamond::lifetime), 90, urgent ? rgb(0xFF5470) : look::sun);
    p.push({0, 3 * look::sway(3)}, 7 * look::sway(2), {1.25f, 1.25f});
    // The whole outline comes first; the facets after it only tint parts of it.
    p.polygon({{-46, 12}, {-26, 36}, {26, 36}, {46, 12}, {0, -46}}, color);
    p.polygon({{-46, 12}, {-18, 12}, {0, -46}}, look::shaded(color));
    p.polygon({{18, 12}, {46, 12}, {26, 36}}, white);
    p.polygon({{-18, 12}, {18, 12}, {0, 36}}, mix(color, white, 0.7f));
    p.polygon({{18, 12}, {46, 12}, {0, -46}}, mix(color, white, 0.45f));
    p.pop();
    p.pop();
}

void drawPearl(Painter& p, Vec2 at) {
    const float radius = Ball::radius * unit;
    // The light falls from the upper right, as on the stones and urchins.
    p.circle(at, radius, Paint::radial(at + Vec2{14, 18}, radius * 1.6f, white, rgb(0xF3BFE0)));
    p.circle(at + Vec2{14, 17}, 9, white);
}

}  // namespace Tovani::Game::Casual::Pinball
