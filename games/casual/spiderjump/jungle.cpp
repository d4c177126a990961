/*
 * Paints the forest from the visible rectangle, the clock and the number of each thing, and keeps
 * no state between frames besides the loaded pictures. Rows of things come from eachInRow, whose
 * share sets how fast a row goes by: below 1 for the depths, 1 for what is fixed to the world,
 * above 1 for the ferns in front. Later calls paint over earlier ones, so the order within each
 * method is what puts near things before far ones.
 */
#include "games/casual/spiderjump/jungle.h"

#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::SpiderJump {

using namespace engine;
using look::scatter;

namespace {

// `each(number, x)` for a row of things that goes by at a share of the camera's speed.
template <class Each>
void eachInRow(Rect seen, float share, float spacing, Each each) {
    // The range is one spacing wider at both ends, so that wide things don't pop in at the edge.
    // At share 1 the shift is 0 and the row stands still in the world; at 0.15 it is -0.85 *
    // seen.x. Adding 100 keeps numbers down to -100 from going negative, which matters for `number
    // % 4` in drawLandmark, and as a multiple of 4 it leaves the pattern of odd and even
    // unchanged.
    eachPassing(seen.x - spacing, seen.right() + spacing, seen.x * (share - 1), spacing,
                [&](int number, float x) { each(number + 100, x); });
}

// What comes by the dozen is a picture: an outline of as many corners costs far more.
void drawLeaf(Painter& p, Vec2 stem, float length, float degrees, Color color) {
    static const Picture leaf("leaf");
    // A picture is placed by its middle, so it moves half a length along the turned axis to keep
    // the stem end where it was asked for.
    p.picture(leaf, stem + Vec2{0, length / 2}.rotated(degrees), length, color, degrees);
}

void drawFern(Painter& p, Vec2 foot, float size, Color color, int number) {
    static const Picture fern("fern");
    const float degrees = 4 * look::sway(1.3f, number);
    // The offset turns with the picture, so the fern rocks about its foot. Half the drawn size
    // would be 0.53, so 0.49 sinks the foot slightly into the picture.
    p.picture(fern, foot + Vec2{0, size * 0.49f}.rotated(degrees), 1.06f * size, color, degrees);
}

// The upper half of an ellipse, or with a height below 0 the lower one.
void drawMound(Painter& p, Vec2 foot, Vec2 radii, Color color) {
    static const Picture disc("disc");
    const Vec2 half{1.04f * radii.x, 1.04f * std::fabs(radii.y)};
    // The flat side stays at foot.y either way: radii of {2, -1.3} fill from foot.y - 1.352 up to
    // foot.y with the lower half of the disc.
    const bool hangs = radii.y < 0;
    p.pictureRegion(disc, {0, hangs ? 0 : 0.5f, 1, 0.5f},
                    {foot.x - half.x, foot.y - (hangs ? half.y : 0), 2 * half.x, half.y}, color);
}

}  // namespace

// Pale, so that nobody takes them for something to run into.
void Jungle::drawLandmark(Painter& p, Vec2 foot, int number, Color pale) const {
    const Color shade = mix(pale, palette.main, 0.25f), light = mix(pale, look::paper, 0.6f);
    // Needs a number of 0 or more, since a negative remainder would match no case and draw
    // nothing.
    switch (number % 4) {
        case 0: {  // a waterfall
            const Rect water{foot.x - 0.8f, foot.y, 1.6f, 2 * halfHeight};
            p.rect(water, Paint::vertical(water, light.alpha(0.9f), light.alpha(0.35f)));
            for (int i = 0; i < 9; ++i) {
                // Each drop falls 3 per unit of time and starts again at the top after 11. The
                // water is 13 high, so a drop with its tail of 0.9 ends at least 1.1 above the
                // foot, close to the foam.
                const float fallen = look::wrapped(static_cast<float>(Time::now) * 3 + scatter(i, 11), 11);
                const Vec2 drop{water.x + 0.2f + scatter(i, 1.2f, 1), water.top() - fallen};
                p.line(drop, drop - Vec2{0, 0.9f}, 0.09f, white.alpha(0.8f));
            }
            // The whole numbers made from x are -8, -2, 3 and 9, so each puff of foam gets a
            // number of its own to sway by.
            for (float x : {-0.9f, -0.3f, 0.4f, 1.0f})
                p.circle(foot + Vec2{x, 1 + 0.08f * look::sway(5, static_cast<int>(9 * x))}, 0.5f, light);
            return;
        }
        case 1:  // an old temple
            for (int step = 0; step < 4; ++step) {
                // Half widths run 2, 1.58, 1.16, 0.74. Each step is 1.02 high but only 0.95 above
                // the last, and that overlap closes the seams.
                const float half = 2 - 0.42f * static_cast<float>(step);
                p.roundBox({foot.x - half, foot.y + 0.95f * static_cast<float>(step), 2 * half, 1.02f}, 0.12f,
                           step % 2 ? pale : shade);
            }
            p.roundBox({foot.x - 0.35f, foot.y, 0.7f, 1.9f}, {0.35f, 0.35f, 0, 0}, mix(shade, palette.deep, 0.3f));
            return drawFern(p, foot + Vec2{0.5f, 3.7f}, 1, palette.main, number);
        case 2:  // a house in a tree, with a light on
            // The trunk ends at 5, behind the walls that start at 4.6; the window comes last so
            // that it lies over both.
            p.rect({foot.x - 0.3f, foot.y, 0.6f, 5}, shade);
            p.roundBox({foot.x - 1.5f, foot.y + 4.3f, 3, 0.3f}, 0.12f, shade);
            p.rect({foot.x - 1, foot.y + 4.6f, 2, 1.4f}, pale);
            p.polygon({foot + Vec2{-1.5f, 5.9f}, foot + Vec2{0, 7.3f}, foot + Vec2{1.5f, 5.9f}}, shade);
            return p.roundBox({foot.x - 0.3f, foot.y + 4.9f, 0.6f, 0.7f}, 0.12f, look::sunLight);
        case 3:  // mushrooms as tall as trees
            for (auto [x, tall, wide] : {Vec3{-1.1f, 3.2f, 1.1f}, {0.5f, 5, 1.6f}, {1.9f, 2.4f, 0.9f}}) {
                p.rect({foot.x + x - 0.2f, foot.y, 0.4f, tall}, light);
                drawMound(p, foot + Vec2{x, tall}, {wide, 0.9f * wide}, shade);
                p.circle(foot + Vec2{x - 0.3f * wide, tall + 0.4f * wide}, 0.14f * wide, light);
            }
    }
}

void Jungle::drawDepths(Painter& p, Rect seen) const {
    const Rect air{seen.x, -halfHeight, seen.w, 2 * halfHeight + 1};
    p.rect(air, Paint::vertical(air, mix(palette.field, palette.main, 0.6f), palette.sky));
    // Tied to the right edge of the view rather than to the world, so the glow never goes by.
    p.glow({seen.right() - 2.5f, 2.5f}, {5.5f, 5.5f}, mix(look::sunLight, white, 0.6f).alpha(0.7f));
    struct Layer {
        float share, spacing, width, tint;
    };
    // The far layer comes first: slow, thin, close together and with little of the main green. The
    // near one is faster, wider and greener, and paints over it.
    for (auto [share, spacing, width, tint] : {Layer{0.15f, 2.7f, 0.6f, 0.3f}, Layer{0.4f, 5.6f, 1.4f, 0.75f}}) {
        const Color green = mix(palette.field, palette.main, tint);
        const Paint misty = Paint::vertical(air, mix(green, palette.main, 0.5f), mix(green, palette.sky, 0.7f));
        eachInRow(seen, share, spacing, [&](int n, float x) {
            // A shift of at most half the spacing varies the gaps without letting neighbours
            // change places.
            x += scatter(n, spacing * 0.5f);
            const float half = width * (0.4f + scatter(n, 0.2f, 1)), fork = scatter(n, 3, 2), side = n % 2 ? 1 : -1;
            // The trunk flares at the root: with a half of 0.7 it is 3.08 wide on the ground, 1.68
            // at 1.8 above it and 1.4 at the top.
            p.polygon({{x - half * 2.2f, air.y},
                       {x + half * 2.2f, air.y},
                       {x + half * 1.2f, air.y + 1.8f},
                       {x + half, air.top()},
                       {x - half, air.top()},
                       {x - half * 1.2f, air.y + 1.8f}},
                      misty);
            p.line({x, fork}, {x + side * spacing * 0.45f, air.top() - 1}, half * 0.8f, misty);
            drawMound(p, {x + side * spacing * 0.3f, halfHeight}, {spacing * 0.5f, -1.3f - scatter(n, 0.9f, 3)},
                      mix(misty.a, misty.b, 0.1f));
        });
        // Bushes go by 0.1 faster than their own layer's trees, so they seem to stand before them.
        // The faster layer gets the lower ones: the base height is 1.89 at share 0.15 and 1.04 at
        // 0.4.
        eachInRow(seen, share + 0.1f, 2.6f, [&](int n, float x) {
            drawMound(p, {x, air.y}, {1.9f, 2.4f - share * 3.4f + scatter(n, 1.1f)}, mix(green, palette.sky, 0.45f));
        });
    }
    eachInRow(seen, 0.45f, 15, [&](int n, float x) {
        drawLandmark(p, {x + scatter(n, 4), -halfHeight}, n, mix(palette.field, palette.sky, 0.35f));
    });
    // Shafts lean down to the left, away from the glow at the upper right, and are twice as wide
    // at the ground.
    eachInRow(seen, 0.25f, 6, [&](int n, float x) {
        const float wide = 0.6f + scatter(n, 0.9f);
        drawLightShaft(p, {x + 3, air.top()}, wide, {x - 2, air.y}, 2 * wide, look::paper.alpha(0.3f));
    });
    eachInRow(seen, 0.7f, 3.4f, [&](int n, float x) {
        const Color green = mix(palette.main, palette.deep, 0.18f);
        const Vec2 root{x, halfHeight}, tip{x + 0.25f * look::sway(1, n), halfHeight - 1.5f - scatter(n, 2.8f)};
        // Leaves sit at fifths of the line from root to tip, so they follow the tip as it sways;
        // the last hangs on the tip itself.
        p.line(root, tip, 0.07f, green);
        for (int i = 1; i <= 5; ++i)
            drawLeaf(p, mix(root, tip, static_cast<float>(i) / 5), 0.6f, i % 2 ? 135.0f : -135.0f, green);
        p.circle({x + 1.5f, scatter(n, 8, 1) - 4 + 0.3f * look::sway(0.9f, n)}, 0.07f, look::paper);
    });
}

void Jungle::drawTrunk(Painter& p, Rect box) const {
    // Stumps start below the ground at -halfHeight - 1, hanging trunks at their foot inside the
    // way, so the lower edge alone tells which end is cut.
    const bool hangs = box.y > -halfHeight;
    const Color dark = mix(wood(), palette.deep, 0.4f);
    p.roundBox(box, SwingCourse::corner, dark);
    // Set in by 0.3 on the left and 0.18 below, which leaves the dark box showing as a shaded
    // edge.
    p.roundBox({box.x + 0.3f, box.y + 0.18f, box.w - 0.3f, box.h - 0.18f}, SwingCourse::corner,
               Paint::linear({box.x, 0}, wood(), {box.right(), 0}, mix(wood(), palette.pop, 0.85f)));
    // A stroke needs 2.2 of height left, so the last one stops more than 0.8 short of the top and
    // clear of the cut face. A box 3.9 high gets two, at 0.7 and 1.8. The sideways scatter needs a
    // box wider than 1.
    for (int i = 0; static_cast<float>(i) * 1.1f + 2.2f < box.h; ++i) {
        const Vec2 from{box.x + 0.65f + scatter(i, box.w - 1), box.y + 0.7f + static_cast<float>(i) * 1.1f};
        p.line(from, from + Vec2{0, 0.7f}, 0.12f, dark.alpha(0.45f));
    }
    // The cut face stays inside the box: on a stump its upper edge meets box.top(), on a hanging
    // trunk its lower edge is 0.02 above the foot.
    const Vec2 end{box.centre().x, hangs ? box.y + 0.36f : box.top() - 0.34f};
    p.ellipse(end, {box.w / 2 - 0.06f, 0.34f}, look::sand);
    p.ellipse(end, {box.w * 0.3f, 0.19f}, look::lit(palette.pop));
    p.ellipse(end, {box.w * 0.16f, 0.09f}, look::sand);
}

void Jungle::drawCanopy(Painter& p, Rect seen) const {
    // Counts on a view that reaches above halfHeight; otherwise the height turns negative.
    const Rect crown{seen.x, halfHeight + 0.5f, seen.w, seen.top() - halfHeight};
    p.rect(crown, Paint::vertical(crown, palette.sky, palette.field));
    eachInRow(seen, 0.6f, 2.3f, [&](int n, float x) {
        drawMound(p, {x, halfHeight + 1}, {1.8f, 2.1f + scatter(n, 0.9f)}, mix(palette.field, palette.main, 0.3f));
    });
    // The ferns root at 0.7 above halfHeight, within the bough, which is painted afterwards and
    // hides their feet.
    eachInRow(seen, 1, 1.7f, [&](int n, float x) {
        drawFern(p, {x, halfHeight + 0.7f}, 1.5f + scatter(n, 0.6f), n % 2 ? palette.main : palette.shaded(), n);
    });
    // The underside lies exactly at halfHeight, so what is seen matches the limit that reasonOf
    // works with. At 1.05 thick it also covers trunks that end at halfHeight + 1.
    const Rect bough{seen.x, halfHeight, seen.w, 1.05f};
    p.rect(bough, Paint::vertical(bough, mix(wood(), palette.pop, 0.85f), wood()));
    p.rect({seen.x, halfHeight, seen.w, 0.22f}, mix(wood(), palette.deep, 0.4f));
    eachInRow(seen, 1, 2.3f, [&](int n, float x) {
        const float y = halfHeight + 0.42f + scatter(n, 0.3f);
        p.line({x, y}, {x + 0.9f, y}, 0.1f, palette.deep.alpha(0.2f));
        if (n % 3 == 0) p.ellipse({x + 1.4f, bough.top()}, {0.8f, 0.26f}, palette.lit());
    });
}

void Jungle::drawGround(Painter& p, Rect seen) const {
    // As with the crown, the view has to reach below the ground for this height to be positive.
    const Rect earth{seen.x, seen.y, seen.w, -halfHeight - seen.y};
    p.rect(earth, Paint::vertical(earth, palette.shaded(), mix(palette.main, palette.deep, 0.75f)));
    eachInRow(seen, 1, 1.1f, [&](int n, float x) {
        // An upper and a lower half with the same scatter make one whole tuft. Tufts are 1.6 wide
        // and 1.1 apart, so they overlap into an unbroken edge of grass.
        for (float way : {1.0f, -1.0f})
            drawMound(p, {x, -halfHeight - 0.35f}, {0.8f, way * (0.4f + scatter(n, 0.1f))}, palette.main);
    });
    eachInRow(seen, 1, 2.9f, [&](int n, float x) {
        const Vec2 foot{x, -halfHeight - 2.2f - scatter(n, 0.9f)};
        drawFern(p, foot, 1.6f, mix(palette.main, palette.deep, 0.15f), n);
        // Every second fern has company: remainder 1 of 4 brings a hibiscus, remainder 3 a
        // mushroom.
        if (n % 2) p.picture(n % 4 == 1 ? "hibiscus" : "mushroom", foot + Vec2{0.5f, 0.3f}, 1);
    });
    // A share above 1 passes faster than the ground, which puts these ferns nearest to the eye;
    // their feet stay 0.3 below the view.
    eachInRow(seen, 1.3f, 3.6f,
              [&](int n, float x) { drawFern(p, {x, seen.y - 0.3f}, 2.8f + scatter(n, 1.2f), palette.deep, n); });
}

}  // namespace Tovani::Game::Casual::SpiderJump
