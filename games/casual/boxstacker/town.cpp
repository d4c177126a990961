/*
 * Draws the backdrop, the table and what the elephant carries, and keeps no state of its own.
 * drawTown works in screen units and shifts its layers by different shares of climbed, which gives
 * depth. The table, boxes and balloons are placed in world units, though drawTerrace and drawBox
 * scale by 0.01 so that they can use numbers a hundred times larger. Later shapes cover earlier
 * ones, and many rely on being partly hidden by the next.
 */
#include "games/casual/boxstacker/town.h"

#include "games/casual/boxstacker/rules.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/pickets.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::BoxStacker {

using namespace engine;

namespace {

// The wall is drawn over the roof and hides the lower half of the dome. Windows hang from the
// eaves in three rows at 90, 190 and 290 below them whatever the height, so size.y has to be more
// than 290.
void drawHouse(Painter& p, Vec2 foot, Vec2 size, Color wall, Color roof, bool domed) {
    const Vec2 eaves = foot + Vec2{0, size.y};
    const float half = size.x / 2;
    if (domed) {
        p.line(eaves, eaves + Vec2{0, half + 36}, 8, roof);
        p.circle(eaves, half, roof);
    } else {
        const Vec2 gable[]{eaves + Vec2{-half - 22, -4}, eaves + Vec2{half + 22, -4}, eaves + Vec2{0, half * 1.1f}};
        p.fill(Path::rounded(gable, 14), roof);
    }
    p.rect({foot.x - half, foot.y, size.x, size.y}, wall);
    for (float y = eaves.y - 90; y > eaves.y - 300; y -= 100)
        for (float side : {-0.42f, 0.42f})
            p.roundBox({foot.x + half * side - 17, y, 34, 56}, {17, 17, 4, 4}, look::paper.alpha(0.8f));
}

void drawAirship(Painter& p, Vec2 at, float radius, Color color) {
    p.polygon({at + Vec2{-0.8f, -0.6f} * radius, at + Vec2{0.8f, -0.6f} * radius, at + Vec2{0, -1.5f} * radius}, color);
    p.circle(at, radius, color);
    p.ellipse(at, {radius * 0.55f, radius}, mix(color, white, 0.6f));
    p.ellipse(at, {radius * 0.2f, radius}, color);
    p.roundBox(Rect::centred(at - Vec2{0, radius * 1.55f}, Vec2{0.42f, 0.32f} * radius), 6, look::paper);
}

}  // namespace

void drawTown(Painter& p, Rect screen, float climbed, const look::Palette& c) {
    p.glow({300, 320}, {520, 520}, white.alpha(0.4f));
    // A share of 0.3 moves a thing down by 30 for a climb of 100. The span is 400 more than the
    // screen's height, which leaves room to go out and come back unseen.
    const auto passing = [&](float y, float share) { return comingRound(y - climbed * share, screen.h + 400); };
    for (int i = 0; i < 5; ++i)
        look::drawCloud(
            p, {look::scatter(i, 1080) - 540 + 24 * look::sway(0.2f, i), passing(i * 470.0f, 0.3f + i % 2 * 0.2f)},
            220 + i % 2 * 110.0f, white.alpha(0.55f));
    for (int i = 0; i < 3; ++i)
        drawAirship(p,
                    {i % 2 ? 400.0f : -410.0f + i * 30, passing(1250 + i * 760.0f, 0.22f) + 12 * look::sway(0.7f, i)},
                    58 - i * 7.0f, mix(i % 2 ? c.pop : c.main, c.sky, 0.55f));
    // Row 0 is the distant one: it sinks by a quarter of the climb and keeps more of the sky's
    // colour. Row 1 sinks by half and is drawn over it.
    for (int row = 0; row < 2; ++row) {
        const float near = 0.2f + 0.2f * row, ground = -climbed * (0.25f + 0.25f * row) + screen.y + 190;
        // Skips a row once the mark 800 above its ground has sunk below the screen. Row 1 sinks
        // twice as fast and goes first; taller houses would need a larger number here.
        if (ground + 800 < screen.y) continue;
        for (int i = 0; i < 7 - row; ++i) {
            // Houses count from 0 to 6 in the first row and 7 to 12 in the second, and colours,
            // height and dome all follow from that number.
            const int n = i + row * 7;
            const Color wall = mix(c.sky, n % 3 ? c.main : look::sun, near);
            drawHouse(p, {screen.x + 30 + i * (172.0f + row * 34), ground - 200},
                      {150.0f + row * 36, 660 - row * 150 + look::scatter(n, 170)}, wall,
                      mix(c.sky, n % 2 ? c.pop : c.shaded(), near + 0.14f), n % 3 == 1);
        }
    }
}

// The origin is moved to the floor, so heights count up from there and 100 of them make one world
// unit.
void drawTerrace(Painter& p, const look::Palette& c) {
    p.push({0, floorHeight}, 0, {0.01f, 0.01f});
    drawPickets(p, {-403, 30, 806, 100}, 22, 56, look::paper);
    p.roundBox({-400, 118, 800, 24}, 12, white);
    const Rect floor{-400, -700, 800, 745};
    p.rect(floor, Paint::linear({0, 45}, c.shaded(), {0, -260}, c.deep));
    // Odd rows are shifted by 65, half the spacing of 130, as in a wall, and the rows fade from
    // 0.3 to 0.12 on the way down.
    for (int row = 0; row < 4; ++row)
        for (int i = -4; i <= 4; ++i)
            p.roundBox({i * 130.0f - row % 2 * 65 - 30, -12 - row * 62.0f, 118, 50}, 14,
                       c.main.alpha(0.3f - 0.06f * row));
    p.glow({0, 0}, {230, 34}, c.deep.alpha(0.7f));
    p.picture("teapot", Vec2{-262, 42}, 128);
    p.picture("cupcake", Vec2{232, 28}, 84);
    p.picture("teacup-without-handle", Vec2{308, 14}, 74);

    // These match the table's collider: top is (0.6 + 2.2) * 100 = 280 and half is 170, so boxes
    // come to rest on the drawn edge.
    const float top = (baseTop - floorHeight) * 100, half = baseWidth * 50;
    const Color wood = mix(c.pop, c.deep, 0.3f);
    p.roundBox({-26, 0, 52, top - 40}, 20, Paint::linear({26, 0}, c.pop, {-26, 0}, wood));
    p.circle({0, 110}, 42, Paint::radial({16, 126}, 64, look::lit(c.pop), wood));
    look::lipBox(p, {-104, 0, 208, 30}, 15, c.pop, c.pop, wood, 10);
    // Seven circles of radius 170 / 7 = 24.3 fill the width side by side. The board drawn after
    // them hides their upper halves and leaves a scalloped edge.
    for (int i = 0; i < 7; ++i) {
        const Vec2 at{-half + (i + 0.5f) * half * 2 / 7, top - 44};
        p.circle(at - Vec2{0, 7}, half / 7, c.main);
        p.circle(at, half / 7, white);
    }
    p.roundBox({-half, top - 46, 2 * half, 46}, {12, 12, 0, 0}, white);
    p.pop();
}

// number must not be negative, because the remainder is used as an index. The crumbs of a lost box
// take their colour from here too, so they match it.
Color boxColor(int number, const look::Palette& c) {
    const Color all[]{c.main, c.pop, look::valueColor(7), look::valueColor(3), look::valueColor(9)};
    return all[number % 5];
}

void drawBox(Painter& p, int number, const look::Palette& c) {
    const Color color = boxColor(number, c), dark = look::shaded(color);
    p.push({}, 0, {0.01f, 0.01f});
    const Rect box = Rect::centred({}, boxSize * 100).grown(1);
    p.roundBox(box, 14, dark);
    // The face begins 10 above the box's lower edge, so a dark strip shows along the bottom.
    const Rect face{box.x, box.y + 10, box.w, box.h - 10};
    p.roundBox(face, 14, Paint::linear({box.right(), box.top()}, look::lit(color), {-20, -20}, color));
    // Two designs and five colours make ten different boxes before the look repeats.
    if (number % 2) {
        for (float x : {box.x + 12, box.right() - 26}) {
            p.rect({x, face.y, 14, face.h}, look::sunLight);
            for (float y : {-32.0f, 44.0f}) p.circle({x + 7, y}, 3.5f, look::sunLip);
        }
        p.circle({0, 1}, 38, dark);
        p.circle({0, 5}, 38, look::paper);
        p.picture("ui/leaf", Vec2{0, 5}, 50, color);
    } else {
        // The stripes end at 31, tucked under the lid, which begins at 29 and is drawn later.
        for (float x : {-62.0f, -34.0f, 34.0f, 62.0f}) p.rect({x - 6, face.y + 2, 12, 80}, white.alpha(0.28f));
        p.rect({box.x, 22, box.w, 10}, dark.alpha(0.6f));
        p.roundBox({box.x - 2, 29, box.w + 4, box.top() - 29}, 11, look::lit(color));
        p.rect({-10, face.y, 20, face.h}, look::paper);
        for (float side : {-1.0f, 1.0f}) {
            const Vec2 loop[]{{0, 26}, {side * 42, 52}, {side * 42, 2}};
            p.fill(Path::rounded(loop, 9), white);
        }
        p.circle({0, 26}, 10, look::sunLight);
    }
    p.pop();
}

void drawBalloons(Painter& p, Vec2 knot, float lean, const look::Palette& c) {
    const Color colors[]{c.pop, look::sun, c.main};
    // The middle balloon comes last so that it lies over its neighbours, which stand 33 degrees to
    // either side of it.
    for (int i : {0, 2, 1}) {
        const Vec2 at = knot + Vec2{0, i == 1 ? 1.15f : 1.0f}.rotated(lean + (i - 1) * 33 + 3 * look::sway(2, i));
        p.line(knot, at, 0.025f, c.deep.alpha(0.6f));
        p.ellipse(at, {0.37f, 0.43f},
                  Paint::radial(at + Vec2{0.14f, 0.2f}, 0.55f, mix(colors[i], white, 0.5f), colors[i]));
    }
}

}  // namespace Tovani::Game::Casual::BoxStacker
