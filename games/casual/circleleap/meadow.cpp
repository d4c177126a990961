/*
 * Paints the scenery and the things of a climb from the state that the rules keep, and changes
 * none of it. The distance is in screen units and sinks by a share of the height climbed, while
 * stems, flowers, burrs and hedges stand at their places in the world. How far a flower has faded
 * decides its petals, its trembling and the colour of its ring. Within each function the order of
 * the calls is the order of the layers, shadows first.
 */
#include "games/casual/circleleap/meadow.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::CircleLeap {

using namespace engine;

namespace {

// What comes by the dozen is a picture: an outline of as many corners costs far more.
void drawLeaf(Painter& p, Vec2 at, float degrees, float length, Color color) {
    static const Picture leaf("leaf");
    // Moved half its length along its direction, so that the leaf grows out of the point instead
    // of lying across it.
    p.picture(leaf, at + Vec2{length / 2, 0}.rotated(degrees), 0.56f * length, mix(color, white, 0.15f), degrees);
}

void drawDisc(Painter& p, Vec2 at, float radius, Color color) {
    static const Picture disc("disc");
    p.picture(disc, at, 2.08f * radius, color);
}

}  // namespace

void drawDistance(Painter& p, Rect screen, float climbed, const look::Palette& c) {
    // A share of 0.2 lowers a thing by 20 for every 100 climbed; the smaller the share, the
    // farther away it seems.
    const auto passing = [&](float y, float share) { return comingRound(y - climbed * share, screen.h + 600); };
    look::drawSky(p, screen, {.light = {250, 470}, .reach = 380},
                  {{{-250, passing(1750, 0.12f)}, 300, 0.6f},
                   {{300, passing(1250, 0.2f)}, 240, 0.6f},
                   {{-180, passing(600, 0.16f)}, 210, 0.6f},
                   {{220, passing(2350, 0.2f)}, 330, 0.6f}});
    // Giants of the field, pale with distance.
    for (int i = 0; i < 5; ++i) {
        // Odd numbers stand on the right and even ones on the left, a fifth of the span apart in
        // height.
        const Vec2 head{(i % 2 ? 1 : -1) * (250 + look::scatter(i, 170)) + 8 * look::sway(0.8f, i),
                        passing(i * (screen.h + 600) / 5, 0.35f)};
        const Color stalk = c.main.alpha(0.16f), pale = mix(c.sky, white, 0.5f).alpha(0.6f);
        // The foot lies a tenth farther out than the head, so stalks lean towards the middle; they
        // fade to nothing there, which hides the end.
        const Vec2 foot = head + Vec2{head.x * 0.1f, -230};
        p.line(head - Vec2{0, 50}, foot, 12, Paint::linear(head, stalk, foot, stalk.alpha(0)));
        p.picture("corolla", head, 128, pale);
        drawDisc(p, head, 24, stalk);
    }
    for (int row = 0; row < 2; ++row) {
        // The front row starts lower and sinks faster, by 0.55 of the climb against 0.3.
        const float top = -330 - 230.0f * row - climbed * (0.3f + 0.25f * row);
        if (top + 100 < screen.y) continue;
        const Color hill = mix(c.sky, c.main, 0.3f + 0.22f * row);
        Path slope;
        slope.moveTo({screen.x - 20, top - (row ? 200 : 20)})
            .quadTo({row ? 100.0f : -100.0f, top + 50}, {screen.right() + 20, top - (row ? 10 : 170)});
        // The back hill is cut off 30 below the lowest edge of the front one: at no climb that is
        // -790 against -760, and both sink by 0.55 of the climb from there. It goes no deeper than
        // 20 under the screen, where the front hill ends too, unless its own slope reaches lower.
        const float foot =
            std::min(top - 200, row ? screen.y - 20 : std::max(screen.y - 20, top - 460 - climbed * 0.25f));
        p.fill(slope.lineTo({screen.right() + 20, foot}).lineTo({screen.x - 20, foot}).close(), hill);
        for (int i = 0; i < 8; ++i) {
            // The factor 12 keeps the numbers of the rows apart, 0 to 7 and 12 to 19, so that they
            // don't repeat one pattern.
            const Vec2 root = look::scatter(i + row * 12, {-480, top - 300, 960, 150});
            const float tall = 38 + 27.0f * row;
            p.rect({root.x - tall * 0.05f, root.y, tall * 0.1f, tall}, mix(hill, c.deep, 0.2f));
            p.picture("corolla", root + Vec2{0, tall}, tall * 0.76f, mix(look::sunLight, hill, 0.3f - 0.2f * row));
            drawDisc(p, root + Vec2{0, tall}, tall * 0.15f, look::sunLip);
        }
    }
}

void drawStem(Painter& p, const CircleController& flower, const look::Palette& c) {
    const Color green = mix(mix(c.main, look::leaf, 0.6f), c.field, 0.3f);
    const float side = flower.position.x < 0 ? -1 : 1;
    const Vec2 head = flower.position;
    // A flower that fades grows out of the hedge on its own side; one that doesn't is rooted in
    // the ground near the middle.
    const Vec2 root = flower.fades ? Vec2{side * (wall + 0.3f), head.y - 4.4f} : Vec2{0.2f, ground - 1};
    const Vec2 bend{head.x, head.y - 2.9f};
    // A quadratic curve: 0 is the head and 1 the root, and the bend pulls the stem without lying
    // on it.
    const auto along = [&](float t) { return mix(mix(head, bend, t), mix(bend, root, t), t); };
    Vec2 way[13];
    for (int i = 0; i < 13; ++i) way[i] = along(i / 12.0f);
    p.line(way, 0.17f, green);
    const float wind = 6 * look::sway(1.4f, static_cast<int>(head.y));
    // The side mirrors the leaves: on the right they point to 190 and 40 degrees, on the left to
    // -10 and 140, before the wind.
    drawLeaf(p, along(0.42f), 90 + side * 100 + wind, 0.9f, green);
    drawLeaf(p, along(0.66f), 90 - side * 50 - wind, 1, green);
}

void drawPetal(Painter& p, Vec2 at, float degrees, float length, Color tint) {
    static const Picture petal("petal");
    p.picture(petal, at, 0.52f * length, tint, degrees);
}

// Rounded up, so that a flower still shown has at least one petal: 0.5 faded leaves 7, 0.95 leaves
// 1. With 14 petals in 4.2 seconds, one goes every 0.3 seconds.
int petalsLeft(const CircleController& flower) { return static_cast<int>(std::ceil(petals * (1 - flower.faded))); }

void drawSunflower(Painter& p, const CircleController& flower, float swell, const look::Palette& c) {
    // The warning grows from 0.6 to 0.75 faded, about 2.5 to 3.15 seconds after the landing: the
    // flower trembles and its ring turns to berry.
    const float r = flower.Radius(), late = smoothstep(0.6f, 0.75f, flower.faded);
    p.push(flower.position, 3 * look::sway(1, static_cast<int>(flower.position.y)) + 4 * late * look::sway(32),
           Vec2{1, 1} * (1 + swell));
    if (flower.shown()) {
        drawDisc(p, {}, r, white.alpha(0.4f));
        p.ring({}, r, 0.05f, mix(white, look::berry, late));
        const int left = petalsLeft(flower);
        // The dark copies are laid in a round of their own, or the shadow of one petal would fall
        // on its neighbour. The first petal is at the top and the highest number goes first, so
        // the gap opens clockwise from there.
        for (int i = 0; i < left; ++i) {
            const float degrees = 90 + 360.0f * i / petals;
            drawPetal(p, Vec2{r * 0.67f, 0}.rotated(degrees) - Vec2{0.02f, 0.06f}, degrees, r * 0.62f, rgb(0xE8B030));
        }
        for (int i = 0; i < left; ++i) {
            const float degrees = 90 + 360.0f * i / petals;
            drawPetal(p, Vec2{r * 0.67f, 0}.rotated(degrees), degrees, r * 0.62f, i % 2 ? rgb(0xFFEA90) : white);
        }
    }
    // Without petals it is a small green seed head, which holds nobody.
    const float heart = r * (flower.shown() ? 0.48f : 0.26f);
    const Color brown = flower.shown() ? rgb(0x8A4B26) : mix(c.main, c.field, 0.5f);
    drawDisc(p, {0, -0.05f}, heart, look::shaded(brown));
    p.circle({}, heart, Paint::radial(Vec2{0.36f, 0.5f} * heart, heart * 1.4f, look::lit(brown), brown));
    // Landing clears the gift, so the seeds take the place of the drop from then on.
    if (!flower.gift) p.picture("seeds", Vec2{}, 2 * heart, white.alpha(0.45f));
    if (flower.gift) {  // a drop of nectar
        p.glow({}, {heart, heart}, look::sunLight.alpha(0.6f));
        p.picture("ui/drop", Vec2{}, heart * (1.25f + 0.08f * look::sway(4)), look::paper);
    }
    p.pop();
}

void drawBurr(Painter& p, const SpikeController& spike, const look::Palette& c) {
    constexpr float rotationTime = 3;
    const Color color = spike.blue ? look::valueColor(8) : look::berry;
    const float r = spike.radius(),
                turn = look::wrapped(static_cast<float>(Time::now), rotationTime) * 360 / rotationTime;
    // Corners in turn at 1.34 and 0.74 of the radius make eleven points, which reach beyond the
    // radius that a hit is measured by.
    Vec2 star[22];
    for (int i = 0; i < 22; ++i)
        star[i] = Vec2{r * (i % 2 ? 0.74f : 1.34f), 0}.rotated((spike.blue ? turn : -turn) + i * 360.0f / 22);
    p.push(spike.position + Vec2{0.04f, -0.04f});
    p.polygon(star, c.deep.alpha(0.4f));
    p.pop();
    // The turning is already in the corners and not in this push, so the face stays upright.
    p.push(spike.position);
    p.polygon(star, look::shaded(color));
    p.circle({}, r * 0.8f, Paint::radial(Vec2{0.3f, 0.4f} * r, r * 1.1f, look::lit(color), color));
    for (float side : {-1.0f, 1.0f}) {
        p.pie(Vec2{side * 0.3f, 0.08f} * r, r * 0.25f, 180 + side * 20, 360 + side * 20, white);
        drawDisc(p, Vec2{side * 0.27f, -0.02f} * r, r * 0.09f, look::ink);
    }
    p.pop();
}

void drawHedges(Painter& p, Rect seen, const look::Palette& c) {
    const Color dark = mix(c.main, c.deep, 0.62f), light = mix(c.main, c.deep, 0.3f);
    // Higher up the ground is out of sight and is skipped. The condition also keeps the height of
    // the rectangle above 0.3.
    if (seen.y < ground + 1) {
        p.rect({seen.x - 1, seen.y - 1, seen.w + 2, ground + 1.3f - seen.y}, light);
        for (int i = 0; i < 12; ++i) drawDisc(p, {seen.x + i * 0.8f, ground + look::scatter(i, 0.2f)}, 0.55f, light);
        drawLeaf(p, {0.7f, -7.5f}, 172, 1.5f, look::leaf);
    }
    constexpr float step = 0.8f;
    // Counted from the world's origin, not from the edge of the view, so that a bush keeps its
    // number and its look while the camera moves. The two extra steps below cover the rounding.
    for (int i = static_cast<int>(seen.y / step) - 2; i * step < seen.top() + step; ++i)
        for (float side : {-1.0f, 1.0f}) {
            // Different offsets keep the two hedges from being mirror images.
            const int n = i + (side > 0 ? 500 : 100);
            const Vec2 at{side * (wall + 0.4f + look::scatter(n, 0.1f)), i * step};
            // The thorn comes before its bush, which then covers the base and leaves the tip
            // showing inside the wall.
            p.polygon({at + Vec2{0, 0.36f}, at - Vec2{0, 0.3f}, {side * (wall - 0.38f), at.y + 0.2f}},
                      mix(c.pop, look::berry, 0.5f));
            drawDisc(p, at, 0.56f, n % 2 ? dark : mix(dark, light, 0.5f));
            if (n % 3 == 0) drawDisc(p, at - Vec2{side * 0.32f, 0.1f}, 0.09f, c.pop);
        }
}

}  // namespace Tovani::Game::Casual::CircleLeap
