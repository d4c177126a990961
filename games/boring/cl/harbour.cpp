/*
 * Paints the harbour behind the game, the rope and the two halves of the life ring. The backdrop
 * works in screen units and goes from far to near, so later layers cover earlier ones; a layer's
 * share of the distance travelled sets how fast it slides by, from 0.03 for the hills to 1.1 for
 * the nearest swell. The rope and the ring work in world units instead and take their measures
 * from the rules, so that what is seen agrees with what counts as a touch.
 */
#include "games/boring/cl/harbour.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/band.h"
#include "platform/kit/scenery/far_bird.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CL {

using namespace engine;
using look::scatter;

namespace {

// All of the harbour is drawn in screen units, from the middle.
template <class Each>
void alongShore(float moved, float spacing, Each each) {
    // The range reaches past the middle by 540 and a margin that grows with the spacing, so wide
    // items do not pop up at the edge. Adding 50 lifts the index, which matters to callers that
    // take remainders: in C++ a negative index would give a negative one.
    eachPassing(-540 - spacing, 540 + spacing / 2, moved, spacing, [&](int n, float x) { each(n + 50, x); });
}

void drawLighthouse(Painter& p, Vec2 foot, const look::Palette& palette) {
    const Color red = mix(palette.pop, palette.sky, 0.4f);
    p.push(foot);
    for (int i = 0; i < 4; ++i) {
        // Tiers start 48 apart but are 49 high, so they overlap by one unit and leave no seam. The
        // half widths run 36, 32, 28, 24, and a tier's top is as wide as the next one's foot.
        const float y = 48 * static_cast<float>(i), half = 36 - 4 * static_cast<float>(i);
        p.polygon({{-half, y}, {half, y}, {half - 4, y + 49}, {4 - half, y + 49}}, i % 2 ? red : white);
    }
    p.glow({0, 214}, {80, 80}, look::sunLight.alpha(0.7f));
    p.roundBox({-16, 192, 32, 40}, 6, look::sunLight);
    p.roundBox({-32, 188, 64, 12}, 6, white);
    p.polygon({{-28, 228}, {28, 228}, {0, 258}}, red);
    p.pop();
}

void drawTown(Painter& p, float horizon, float moved, const look::Palette& palette) {
    alongShore(moved * 0.03f, 430, [&](int n, float x) {
        p.ellipse({x, horizon}, {330, 130 + scatter(n, 110)}, mix(palette.sky, palette.main, 0.24f));
    });
    alongShore(moved * 0.08f, 96, [&](int n, float x) {
        // The town repeats every 19 places: 14 to 18 are open water, 13 carries the lighthouse, 5
        // and 12 are bare ground, and the rest have houses.
        if (n % 19 > 13) return;
        p.roundBox({x - 62, horizon - 10, 124, 30}, 12, mix(palette.sky, palette.main, 0.55f));
        if (n % 19 == 13) return drawLighthouse(p, {x, horizon + 18}, palette);
        if (n % 19 == 12 || n % 19 == 5) return;
        const float top = horizon + 70 + scatter(n, 60);
        p.rect({x - 40, horizon + 18, 80, top - horizon - 18}, n % 2 ? white : look::paper);
        p.polygon({{x - 48, top}, {x + 48, top}, {x, top + 40}},
                  mix(n % 3 ? palette.pop : palette.main, palette.sky, 0.45f));
        for (float window : {-26.0f, 8.0f}) p.roundBox({x + window, top - 36, 18, 24}, 5, palette.field);
    });
}

void drawSwell(Painter& p, Rect screen, float y, float moved, Color color) {
    // The clock is cut to an hour before it is narrowed to float; a large value would lose the
    // small steps that make the wave move smoothly.
    const float drift = moved + 40 * static_cast<float>(std::fmod(Time::now, 3600));
    const Band<45> swell(screen.x, screen.right(), screen.y,
                         [&](float x) { return y + 14 * std::sin((x + drift) / 52); });
    swell.fill(p, color);
    swell.drawCrest(p, 9, white.alpha(0.55f));
}

// Piles with a net hung out to dry between them.
void drawNet(Painter& p, Vec2 foot, const look::Palette& palette) {
    const Color pile = mix(palette.main, palette.deep, 0.55f);
    auto mesh = [&](int column, int row) {
        const float share = static_cast<float>(column) / 10;
        // The last term is the sag: nothing at the piles and 220 / 4 = 55 at the middle. Column 5
        // of row 0 therefore hangs at 250 - 55 = 195 above the foot.
        return foot + Vec2{320 * share, 250 - 34 * static_cast<float>(row) - 220 * share * (1 - share)};
    };
    for (int column = 0; column <= 10; ++column) {
        Vec2 strand[6];
        // Odd rows step one column aside, so column 2 zigzags 2, 3, 2, 3 here and 2, 1, 2, 1 in
        // the second strand; together they cross into diamonds. The comparisons yield 0 at the
        // outer columns, which keeps the strands within 0 to 10.
        for (int row = 0; row < 6; ++row) strand[row] = mesh(column + row % 2 * (column % 2 ? -1 : column < 10), row);
        p.line(strand, 4, look::paper.alpha(0.75f));
        for (int row = 0; row < 6; ++row) strand[row] = mesh(column + row % 2 * (column % 2 ? 1 : -(column > 0)), row);
        p.line(strand, 4, look::paper.alpha(0.75f));
        if (column % 2) p.circle(mesh(column, 0), 12, column % 4 == 1 ? palette.pop : look::sunLight);
    }
    for (float x : {0.0f, 320.0f}) {
        p.roundBox({foot.x + x - 26, foot.y, 52, 290}, 20, pile);
        for (float y : {232.0f, 248.0f}) p.line(foot + Vec2{x - 25, y}, foot + Vec2{x + 25, y + 5}, 12, look::sand);
    }
}

}  // namespace

void drawHarbour(Painter& p, Rect seen, float travelled, const look::Palette& palette) {
    // The transform pushed here stays in force for the whole backdrop and is undone by the pop at
    // the end, so an early return in between would leave it on the painter.
    const auto [shown, unit] = pushScreenUnits(p, seen);
    const Rect screen = shown.grown(20);
    const float moved = travelled / unit;
    // The hyperbolic tangent holds the rise between -1 and 1 however high the camera goes, so the
    // horizon stays between -260 and -400. Other layers shift by their own multiple of it, which
    // gives depth to vertical movement too.
    const float risen = std::tanh(seen.centre().y / 9), horizon = -330 - 70 * risen;
    look::drawSky(p, {screen.x, horizon, screen.w, screen.top() - horizon},
                  {.above = palette.field,
                   .below = mix(palette.sky, look::paper, 0.7f),
                   .light = {330, 470},
                   .reach = 380,
                   .sun = 88});
    alongShore(moved * 0.05f, 470, [&](int n, float x) {
        look::drawCloud(p, {x, 250 + scatter(n, screen.top() - 560) - 40 * risen}, 220 + scatter(n, 140, 1),
                        white.alpha(0.65f));
    });
    alongShore(moved * 0.14f, 390, [&](int n, float x) {
        const Vec2 at{x, 330 + scatter(n, 300, 2) - 90 * risen};
        drawFarBird(p, at, 36, look::sway(6, n), mix(palette.main, palette.field, 0.3f));
    });
    drawTown(p, horizon, moved, palette);
    const Rect sea{screen.x, screen.y, screen.w, horizon - screen.y};
    p.rect(sea, Paint::vertical(sea, mix(palette.field, palette.main, 0.3f), palette.main));
    look::drawRipples(p, {sea.x, horizon - 240, sea.w, 230}, 16);
    alongShore(moved * 0.2f, 640, [&](int n, float x) {
        p.picture("sailboat", Vec2{x, horizon - 20 - scatter(n, 50)}, 170, white, 4 * look::sway(1.4f, n));
    });
    const float shore = screen.y + 130 - 60 * risen;
    drawSwell(p, screen, shore + 190, moved * 0.4f, mix(palette.field, palette.main, 0.85f));
    // The nets stand at shore + 10. The swell painted next does not dip below shore + 46, so it
    // hides the feet of the piles; drawn before the nets, it would leave them standing on the
    // water.
    alongShore(moved * 0.6f, 900, [&](int, float x) { drawNet(p, {x, shore + 10}, palette); });
    drawSwell(p, screen, shore + 60, moved * 0.7f, mix(palette.main, palette.deep, 0.22f));
    drawSwell(p, screen, shore - 30, moved * 1.1f, mix(palette.main, palette.deep, 0.5f));
    p.pop();
}

void drawHawser(Painter& p, Rect seen, const ChallengeGenerator& chain, const look::Palette& palette) {
    std::array<Vec2, 40> spine;
    for (size_t i = 0; i < spine.size(); ++i) {
        // The points run from 0.3 before the view to 0.3 beyond it, which keeps the ends of the
        // line out of sight.
        const float x = seen.x - 0.3f + (seen.w + 0.6f) * static_cast<float>(i) / (spine.size() - 1);
        spine[i] = {x, chain.heightAt(x)};
    }
    p.line(spine, 2 * ropeRadius + 0.02f, palette.deep);
    // The strokes are spaced by the distance travelled, so the twist moves along with the rope
    // instead of standing still on the screen.
    eachPassing(seen.x, seen.right(), chain.travelled, 0.42f, [&](int, float x) {
        p.line({x - 0.08f, chain.heightAt(x - 0.08f) - 0.07f}, {x + 0.08f, chain.heightAt(x + 0.08f) + 0.07f}, 0.1f,
               mix(palette.deep, palette.main, 0.6f));
    });
    for (const auto& section : chain.sections)
        for (float along : section.info->floats) {
            const Vec2 at = section.startPos + Vec2{along, section.info->heightAt(along)};
            p.circle(at, floatRadius, Paint::radial(at + Vec2{0.13f, 0.17f}, 0.55f, look::sunLight, look::sunLip));
        }
}

void drawRingHalf(Painter& p, bool near, const look::Palette& palette) {
    constexpr float thick = 0.46f;
    auto band = [&](float from, float to, Color color) {
        std::array<Vec2, 10> points;
        // The line's middle runs half its thickness outside the opening, so the inner edge at top
        // and bottom lies at 1.55, the very distance the rules measure from. Ten points make nine
        // steps of 10 degrees for a quarter turn.
        for (size_t i = 0; i < points.size(); ++i)
            points[i] = Vec2{1, 0}.rotated(mix(from, to, static_cast<float>(i) / 9)) * Vec2{0.72f, opening + thick / 2};
        p.line(points, thick, near ? mix(color, palette.deep, 0.16f) : mix(color, palette.deep, 0.28f));
        // The far half stays one dark stroke. The near half gets a narrower, slightly shifted
        // stroke on top, which leaves a darker rim.
        if (!near) return;
        for (Vec2& point : points) point += Vec2{0.04f, 0.03f};
        p.line(points, thick - 0.12f, color);
    };
    const float top = near ? 90 : -90;
    band(top, top + 90, palette.pop);
    band(top + 90, top + 180, palette.pop);
    for (float middle : {top + 55, top + 125}) band(middle - 6, middle + 6, white);
}

}  // namespace Tovani::Game::Boring::CL
