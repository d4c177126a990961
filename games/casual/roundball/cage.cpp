/*
 * Paints the cage, the wheel, the seed and the hamster from the state handed in, without changing
 * it. Later shapes cover earlier ones, so the order of the calls makes the depth. Lengths from the
 * rules are multiplied by unit before drawing, which puts the track, 2.5 in the rules, at 455 from
 * the hub.
 */
#include "games/casual/roundball/cage.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::RoundBall {

using namespace engine;

namespace {

constexpr float track = PlatformRadius * unit, floorAt = -640;
constexpr Color shaving = rgb(0xFFE6AE), thorn = rgb(0xE8385C);

void drawShavings(Painter& p, Rect bed, int count, Color ground) {
    // Overlapping humps form the uneven top edge. They come before the rectangle, which hides
    // their lower parts, and the bed's height shifts the wave so that beds of different heights
    // don't match.
    for (float x = bed.x; x < bed.right() + 100; x += 135)
        p.ellipse({x, bed.top() - 14 + 12 * std::sin(x + bed.h)}, {110, 52}, ground);
    p.rect(bed, ground);
    for (int i = 0; i < count; ++i) {
        const float from = look::scatter(i, 360, 2);
        p.arc(look::scatter(i, bed), 16 + look::scatter(i, 14, 3), 12, from, from + 190,
              i % 3 ? shaving : mix(ground, rgb(0xB87545), 0.45f));
    }
}

void drawBottle(Painter& p, Vec2 at, const look::Palette& palette) {
    p.line(at + Vec2{0, -110}, at + Vec2{34, -190}, 20, rgb(0xCDBBB4));
    p.roundBox(Rect::centred(at + Vec2{0, 20}, {116, 230}), 46, rgb(0xF2FBF8));
    p.roundBox(Rect::centred(at + Vec2{0, -14}, {96, 140}), {10, 10, 36, 36}, mix(palette.pop, white, 0.55f));
    // Covers the joint, as the spout starts at -110 and this cap spans -124 to -80.
    p.roundBox(Rect::centred(at + Vec2{0, -102}, {76, 44}), 14, palette.pop);
    p.circle(at + Vec2{38, -212}, 9 + 3 * look::sway(2), mix(palette.pop, white, 0.4f));
}

}  // namespace

void drawCage(Painter& p, Rect screen, const look::Palette& palette) {
    const Color bar = mix(palette.field, palette.main, 0.2f);
    // Nine bars, from -480 to 480. Each keeps its full colour up to y 300 and fades to nothing 170
    // below the top of the screen.
    for (float x = -480; x < 540; x += 120)
        p.rect({x - 8, floorAt, 16, screen.top() - floorAt},
               Paint::linear({0, 300}, bar, {0, screen.top() - 170}, bar.alpha(0)));
    for (float y : {-330.0f, 560.0f}) p.rect({screen.x, y, screen.w, 20}, bar.alpha(0.8f));
    drawBottle(p, {-440, 560}, palette);
    p.line({430, 570}, {430, 520}, 6, palette.main);
    p.picture("carrot", {436, 470}, 140, white, 8 * look::sway(1.4f));

    // The stand goes between two beds: this one lies behind its legs and foot, and the other is
    // painted after them from 760 below the hub downwards.
    drawShavings(p, {screen.x, floorAt - 130, screen.w, 150}, 16, rgb(0xEFC98C));
    for (float side : {-1.0f, 1.0f}) p.line({}, {side * 250, floorAt - 50}, 64, palette.shaded());
    look::lipBox(p, Rect::centred({0, floorAt - 50}, {660, 56}), 28, palette.lit(), palette.main, palette.shaded(), 14);
    drawShavings(p, {screen.x, screen.y, screen.w, floorAt - 120 - screen.y}, 34, rgb(0xE0AC68));

    p.picture("sunflower", {-430, floorAt + 10}, 230, white, 6 + 2 * look::sway(1));
    // The seeds are centred just above the bowl's upper edge, at floorAt - 62 against floorAt -
    // 72, and are painted first so that the bowl hides their lower ends.
    for (int i = 0; i < 5; ++i)
        drawSeed(p, {360 + 30.0f * static_cast<float>(i), floorAt - 62}, 0.6f, 50 - look::scatter(i, 100));
    look::lipBox(p, Rect::centred({420, floorAt - 110}, {200, 76}), 30, look::lit(palette.pop), palette.pop,
                 look::shaded(palette.pop), 14);
}

void drawWheel(Painter& p, const Wheel& wheel, Color rim, const look::Palette& palette) {
    p.ring({0, -16}, track + 27, 56, mix(rim, palette.deep, 0.45f));
    p.circle({}, track + 2, Paint::radial({90, 130}, 620, rgb(0x7E4A2C), palette.deep));
    p.push({}, wheel.degrees);
    for (float angle = 0; angle < 360; angle += 60)
        p.line({}, Vec2{0, track}.rotated(angle), 30, mix(palette.deep, palette.main, 0.42f));
    p.ring({}, 230, 14, mix(palette.deep, palette.main, 0.42f));
    p.circle({}, 58, mix(palette.deep, palette.main, 0.55f));
    p.circle({}, 22, palette.deep.alpha(0.6f));
    for (const Spike& spike : wheel.spikes) {
        // Drawn slightly larger than the spike the rules test: at full height the tip is 0.46 *
        // 182 + 4, about 88, inside the track. The foot reaches 6 beyond the track, where the rim
        // painted later covers it.
        const float half = Spike::halfWidth * unit + 5, tip = -Spike::length * unit * spike.height - 4;
        // Spike degrees run clockwise while rotated and push turn the other way, hence the minus
        // signs. From here the spike's own y axis points away from the hub.
        p.push(Vec2{0, track}.rotated(-spike.degrees), -spike.degrees);
        p.polygon({{-half, 6}, {0, tip}, {half, 6}}, thorn);
        p.polygon({{0, 6}, {0, tip}, {half, 6}}, rgb(0xFF8F96));
        p.pop();
    }
    p.pop();
    // Painted after the pop, so the light on the rim stays in place while the wheel turns beneath
    // it.
    p.ring({}, track + 27, 54, Paint::linear({350, 350}, look::lit(rim), {-250, -300}, rim));
    // The studs have to add the wheel's degrees themselves. Their size depends on the angle before
    // that, so the same six of the 24 stay large throughout a turn.
    for (float angle = 0; angle < 360; angle += 15)
        p.circle(Vec2{0, track + 27}.rotated(angle + wheel.degrees), std::fmod(angle, 60.0f) == 0 ? 15 : 8,
                 look::paper.alpha(0.85f));
}

void drawSeed(Painter& p, Vec2 at, float size, float degrees) {
    static const Path husk = Path::svg("M0-56C22-30 36 0 34 22C32 44 16 54 0 54C-16 54-32 44-34 22C-36 0-22-30 0-56Z");
    p.push(at, degrees, {size, size});
    p.fill(husk, Paint::linear({24, 30}, rgb(0xFFF0B8), {-24, -40}, look::sun));
    for (float x : {-16.0f, 0.0f, 16.0f}) p.line({x * 0.4f, 26 - std::fabs(x) * 0.5f}, {x, -32}, 6, look::sunLip);
    p.pop();
}

void drawHamster(Painter& p, Vec2 at, Vec2 way, float squash, const look::Palette& palette) {
    const float radius = ballRadius * unit, heading = angleOf(way);
    // With the axes turned to the heading, the squash shortens the ball along its flight and
    // widens it across: 0.75 by 1.2 at full squash. The picture takes the heading off again, so
    // the hamster stays upright and only rocks.
    p.push(at, heading, {1 - 0.25f * squash, 1 + 0.2f * squash});
    p.circle({}, radius, Paint::radial({}, radius, white, mix(palette.pop, white, 0.6f)));
    p.picture("hamster", {}, radius * 1.85f, white, 14 * look::sway(5) - heading);
    p.pop();
}

}  // namespace Tovani::Game::Casual::RoundBall
