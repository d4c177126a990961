/*
 * Paints the scenery, decks, saws and lava of LC, with no state kept between frames. Motion comes
 * from the clock, and irregular places come from scatter with a fixed index, so that a leaf stays
 * where it was in the frame before. The sky and the forest are drawn in screen units between a
 * push and a pop, the rest in world units. What repeats up the climb is drawn for the strip in
 * view with a margin, so pieces don't pop in at its edges.
 */
#include "games/agile/lc/jungle.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/band.h"
#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::LC {

using namespace engine;
using look::scatter;

namespace {

constexpr Color bark = rgb(0xB87545), barkShade = rgb(0x8A5236);

// A palm leaf that bends down towards its tip; a negative length points it to the left.
void drawFrond(Painter& p, Vec2 root, float degrees, float length, Color color) {
    // Both outlines run from the root at 0 to the tip at x = 1, so the scale pushed below is the
    // leaf's length.
    static constexpr Vec2 upper[]{{0, 0},         {0.12f, 0.13f}, {0.3f, 0.23f},  {0.5f, 0.26f}, {0.7f, 0.21f},
                                  {0.87f, 0.09f}, {1, -0.1f},     {0.75f, 0.03f}, {0.5f, 0.09f}, {0.25f, 0.07f}};
    static constexpr Vec2 lower[]{{0, 0},        {0.25f, 0.09f},  {0.5f, 0.11f},   {0.75f, 0.05f},
                                  {1, -0.1f},    {0.78f, -0.11f}, {0.73f, -0.03f}, {0.68f, -0.11f},
                                  {0.5f, -0.1f}, {0.46f, 0},      {0.4f, -0.09f},  {0.2f, -0.06f}};
    // Only x takes the sign of the length; a negative y would turn the leaf upside down. The angle
    // is negated too, so -42 degrees droops the same way on both sides.
    p.push(root, length < 0 ? -degrees : degrees, {length, std::fabs(length)});
    p.polygon(lower, color);
    p.polygon(upper, mix(color, look::lit(color), 0.6f));
    p.pop();
}

// In screen units. It is so far away that it never moves.
void drawVolcano(Painter& p, Rect screen, const look::Palette& c) {
    // The sky can stop at y = 0, because the first row of the canopy is filled from y = 100
    // downwards.
    const Rect sky{screen.x, 0, screen.w, screen.top()};
    p.rect(sky, Paint::vertical(sky, c.field, look::sunLight));
    p.circle({330, 520}, 200, look::paper.alpha(0.3f));
    p.circle({330, 520}, 120, look::paper);
    for (int i = 0; i < 7; ++i) {
        // A puff lives 1 / 0.07, about 14 s, and the seven are a seventh of that apart. It has
        // faded to nothing at age 1, so its jump back to the start can't be seen.
        const float age = look::wrapped(static_cast<float>(Time::sinceSceneLoad) * 0.07f + i / 7.0f, 1);
        p.circle({-70 - 330 * age * age + scatter(i, 30), 540 + 260 * age}, 36 + 80 * age,
                 look::paper.alpha(0.8f * (1 - age)));
    }
    p.picture("jungle-volcano", Vec2{-60, 310}, 520);
}

// Rows of treetops, each nearer and darker than the one above.
void drawCanopy(Painter& p, Rect screen, const look::Palette& c) {
    constexpr int rows = 5;
    // The rows lie at 110, -62, -278, -538 and -842: the steps between them widen from 172 to 304
    // as the trees come nearer.
    const auto level = [](int row) { return 110 - 150.0f * row - 22.0f * row * row; };
    for (int row = 0; row < rows; ++row) {
        const Color leaves = mix(mix(c.main, look::leafLip, 0.6f), mix(c.deep, rgb(0x062A2E), 0.6f), 0.24f * row);
        // The fill reaches 70 below the level of the next row, which is painted over it, so no gap
        // opens between the two. The last row goes down to the screen's edge.
        const float y = level(row), size = 62 + 20.0f * row, foot = row + 1 < rows ? level(row + 1) - 70 : screen.y;
        eachRepeat(screen.x - size, screen.right() + size, size * 1.35f, [&](int n, float x) {
            // The square lifts the treetops towards the sides, by 40 at x = 400, and leaves them
            // low in the middle.
            const Vec2 at{x + 40.0f * row, y - 40 + scatter(n + 20 + row * 7, 60) + x * x / 4000};
            p.circle(at, size * 1.1f,
                     Paint::linear(at + Vec2{size * 0.3f, size}, mix(leaves, c.field, 0.3f - 0.04f * row), at, leaves));
        });
        for (int i = 0; i < 3; ++i)
            p.picture("jungle-palm", Vec2{scatter(i + 3 * row, 900) - 450, y + size * 0.7f}, size * 1.7f,
                      mix(leaves, c.main, 0.45f), 4 * look::sway(1, i + row));
        p.rect({screen.x, foot, screen.w, y - 10 - foot}, leaves);
    }
    for (int i = 0; i < 2; ++i) {
        const float x = 200.0f - 420 * i;
        const Color light = look::sunLight.alpha(0.13f + 0.04f * look::sway(0.7f, i));
        drawLightShaft(p, {325, 520}, 10, {x - 290, -800}, 180, light);
    }
    for (int i = 0; i < 12; ++i)
        p.sparkle(hovering(i, {-460, -800, 920, 760}, 30), 9 + 7 * look::sway(2.5f, i), c.field.alpha(0.7f));
}

void drawSaw(Painter& p, const Saw& saw, const look::Palette& palette) {
    // A saw that stands still has no rail.
    if (saw.speed > 0) p.line({-halfWidth, saw.at.y}, {halfWidth, saw.at.y}, 0.06f, look::sand.alpha(0.6f));
    if (saw.withPortal)
        for (float x : {0.3f - halfWidth, halfWidth - 0.3f}) {
            p.ellipse({x, saw.at.y}, {0.17f, 0.52f}, look::valueColor(7));
            p.ellipse({x, saw.at.y}, {0.09f, 0.4f + 0.03f * look::sway(6)}, look::ink);
        }
    Vec2 teeth[24];
    // The angle is cut to one turn before it is narrowed to float, since a very large float would
    // turn in visible steps. The minus makes a saw moving right turn clockwise, as if it rolled.
    const float turn = static_cast<float>(std::fmod(Time::now * 320, 360)) * -saw.direction;
    // Twelve teeth of 30 degrees: point 0 is a notch at 0 degrees, point 1 a tip at 22 and point 2
    // the next notch at 30. The long rise and the short drop make the teeth lean.
    for (int i = 0; i < 24; ++i)
        teeth[i] = saw.at + Vec2{saw.radius * (i % 2 ? 1.1f : 0.8f), 0}.rotated(
                                turn + static_cast<float>(i / 2 * 30 + i % 2 * 22));
    p.glow(saw.at, Vec2{1.7f, 1.7f} * saw.radius, look::berry);
    p.polygon(teeth, white);
    p.circle(saw.at, saw.radius * 0.76f, look::ink);
    p.circle(saw.at, saw.radius * 0.66f,
             Paint::radial(saw.at + Vec2{0.3f, 0.4f} * saw.radius, saw.radius, palette.pop, look::berry));
    p.circle(saw.at, saw.radius * 0.2f, look::paper);
}

}  // namespace

void drawJungle(Painter& p, Rect seen, const look::Palette& palette) {
    const float risen = seen.centre().y;
    const Rect screen = pushScreenUnits(p, seen).screen;
    drawVolcano(p, screen, palette);
    drawCanopy(p, screen, palette);
    p.pop();
    // The offset follows the height climbed, so these palms pass at another speed than the decks
    // and seem to stand further back.
    eachPassing(seen.y - 1, seen.top() + 4, risen * -0.5f, 2.9f, [&](int n, float y) {
        const float side = n % 2 ? 1 : -1;
        const Vec2 top{side * (1.9f + scatter(n + 40, 0.5f)), y};
        // Pale in the light up there, dark down in the forest.
        const float high = clamp01((top.y - risen + 1) / 5);
        const Color color = mix(mix(palette.main, palette.deep, 0.45f), mix(palette.main, palette.field, 0.3f), high);
        Vec2 stem[7];
        // The stem drops evenly but bends outwards with the square of t: halfway down it is 0.325
        // out, at the foot 1.3.
        for (int i = 0; i < 7; ++i) {
            const float t = static_cast<float>(i) / 6;
            stem[i] = top + Vec2{side * 1.3f * t * t, -3.6f * t};
        }
        // The stem goes first, so that the crown covers its upper end.
        p.line(stem, 0.2f, mix(color, palette.deep, 0.35f));
        p.picture("jungle-palm", top, 2, color, side * 8 + 3 * look::sway(1.1f, n));
    });
    // With the lower edge of the view this far above the floor, nothing of the ground can show.
    if (seen.y > floorY + 2) return;
    const Rect ground{seen.x - 1, floorY - 4, seen.w + 2, 4};
    p.rect(ground, Paint::vertical(ground, barkShade, look::night));
    // The strip painted next covers the upper halves of these circles and leaves a scalloped hem
    // below it.
    for (int i = 0; i < 10; ++i)
        p.circle({seen.x + 0.64f * static_cast<float>(i), floorY - 0.38f}, 0.36f, palette.shaded());
    p.rect({ground.x, floorY - 0.35f, ground.w, 0.35f},
           Paint::linear({0, floorY}, palette.lit(), {0, floorY - 0.35f}, palette.shaded()));
    for (int i = 0; i < 6; ++i) {
        const Vec2 at{-2.5f + static_cast<float>(i), floorY - 1.7f + scatter(i, 0.3f)};
        p.picture("jungle-leaf", at, 1.1f, white, 70 + scatter(i, 40, 1) + 3 * look::sway(1.2f, i));
        if (i % 2) p.picture("jungle-bloom", at - Vec2{0.5f, 0}, 0.6f);
    }
}

void drawRow(Painter& p, const Row& row, float dip, const look::Palette& palette) {
    p.push(row.platform - Vec2{0, dip});
    // A landing makes the fronds droop along with the deck: a dip of 0.1 turns them 9 degrees
    // further down.
    for (float side : {-1.0f, 1.0f})
        for (float degrees : {-42.0f, -12.0f})
            drawFrond(p, {0, -0.25f}, degrees - 90 * dip + 2 * look::sway(1.7f), side * (1.1f + degrees / 150),
                      degrees < -20 ? palette.main : mix(palette.main, palette.field, 0.6f));
    for (float x : {-0.13f, 0.13f})
        p.circle({x, -0.4f}, 0.15f, Paint::radial({x + 0.05f, -0.35f}, 0.2f, bark, barkShade));
    p.roundBox({-deckHalf - 0.02f, -0.35f, 2 * deckHalf + 0.04f, 0.36f}, 0.12f, look::shaded(barkShade));
    // Six planks, each a third of deckHalf wide less a gap of 0.016, start at -deckHalf. Their
    // colour tells the player which decks have already scored.
    for (int i = 0; i < 6; ++i) {
        const Rect plank{deckHalf * (static_cast<float>(i) / 3 - 1) + 0.008f, -0.24f, deckHalf / 3 - 0.016f, 0.24f};
        p.roundBox(plank, 0.08f,
                   row.used ? Paint::vertical(plank, look::sunLight, look::sunLip)
                            : Paint::vertical(plank, look::paper, look::lit(bark)));
    }
    p.pop();
    // Drawn after the pop, since the saw's place is in world units. It must not sink with the
    // deck, or it would leave the spot where the rules test for a hit.
    if (row.saw) drawSaw(p, *row.saw, palette);
}

void drawTrunks(Painter& p, Rect seen, const look::Palette& palette) {
    for (float side : {-1.0f, 1.0f}) {
        eachRepeat(seen.y - 1, seen.top() + 1, 1.25f, [&](int n, float y) {
            // The two offsets differ by an odd number, so the sides get other sizes and angles and
            // never the same shade at the same height.
            const int which = n + (side > 0 ? 100 : 51);
            p.push({side * (halfWidth + 0.15f), y + scatter(which, 0.5f)},
                   side * (scatter(which, 70, 1) - 30 + 4 * look::sway(1.4f, n)), {-side, 1});
            const float size = 0.62f + scatter(which, 0.36f, 2);
            p.picture("jungle-leaf", Vec2{size * 0.55f, 0}, size, mix(white, palette.shaded(), which % 2 ? 0.5f : 0));
            p.pop();
        });
        // The rings are 0.56 high and 0.5 apart; the overlap closes the trunk.
        eachRepeat(seen.y - 0.5f, seen.top() + 0.5f, 0.5f, [&](int n, float y) {
            const Rect ring = Rect::centred({side * (wallX + 0.2f), y}, {0.44f, 0.56f});
            p.roundBox(ring, 0.12f, Paint::vertical(ring, bark, look::shaded(barkShade)));
            // A bloom on each ninth ring; the 4 staggers the left side against the right.
            if ((n + (side > 0 ? 0 : 4)) % 9 == 0)
                p.picture("jungle-bloom", Vec2{side * wallX, y - 0.5f}, 0.46f, white, 40.0f * n);
        });
    }
}

void drawLava(Painter& p, Rect seen, float level, const look::Palette& palette) {
    const Rect pool{seen.x - 0.3f, seen.y - 0.3f, seen.w + 0.6f, level - seen.y + 0.3f};
    // The glow begins 0.1 below the level, deeper than the waves' swing of 0.06, so no trough
    // bares a gap.
    const Rect heat{pool.x, level - 0.1f, pool.w, 0.9f};
    p.rect(heat, Paint::vertical(heat, palette.pop.alpha(0), palette.pop.alpha(0.45f)));
    const Band<31> lava(pool.x, pool.right(), pool.y,
                        [&](float x) { return level + 0.06f * static_cast<float>(std::sin(x * 4 + Time::now * 3)); });
    lava.fill(p, Paint::vertical(pool, palette.pop, look::berry));
    lava.drawCrest(p, 0.09f, look::sunLight);
    for (int i = 0; i < 8; ++i) {
        // A bubble takes 1 / 0.6, about 1.7 s, to rise from 0.5 below the level to 0.5 above it,
        // and shrinks to nothing before it starts again.
        const float age = static_cast<float>(std::fmod(Time::now * 0.6 + scatter(i, 1, 1), 1));
        p.circle({pool.x + scatter(i, pool.w), level - 0.5f + age}, 0.1f * (1 - age), look::sunLight);
    }
}

}  // namespace Tovani::Game::Agile::LC
