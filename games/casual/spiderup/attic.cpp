/*
 * Paints a tall attic from the visible rectangle, holding nothing but the palette reference. The
 * gable wall scrolls at a shift of its own and carries shelves, skylights and dust, while beams,
 * posts and floor are fixed to the world. Left and right are mostly mirrored by a side of 1 or -1,
 * and within a method whatever must cover something else is drawn after it.
 */
#include "games/casual/spiderup/attic.h"

#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::SpiderUp {

using namespace engine;
using look::scatter;

namespace {

// In the corner under a beam; `side` is 1 where it opens to the right.
void drawCobweb(Painter& p, Vec2 corner, float side) {
    const Color silk = white.alpha(0.55f);
    // Spokes fan downwards from the beam at 0 to the post at 4, 22.5 degrees apart; multiplying by
    // side mirrors them for the right corner.
    auto spoke = [&](float i) { return Vec2{1, 0}.rotated(-22.5f * i) * Vec2{side, 1}; };
    for (float i : {1.0f, 2.0f, 3.0f}) p.line(corner, corner + spoke(i) * 1.9f, 0.035f, silk);
    // Nine points in half steps go from beam to post. The odd ones fall between spokes and are
    // drawn in to 0.88 of the radius, so the thread sags towards the corner.
    for (float radius : {0.6f, 1.1f, 1.6f}) {
        Vec2 thread[9];
        for (int i = 0; i < 9; ++i)
            thread[i] = corner + spoke(static_cast<float>(i) / 2) * radius * (i % 2 ? 0.88f : 1);
        p.line(thread, 0.035f, silk);
    }
}

}  // namespace

void Attic::drawGable(Painter& p, Rect seen) const {
    // Seven boards of 1.46 span -5.11 to 5.11, just enough to reach both posts at 5.1.
    const float moved = seen.centre().y * -0.45f, board = 1.46f;
    for (int i = 0; i < 7; ++i) {
        const float x = (static_cast<float>(i) - 3.5f) * board;
        const Color tone = mix(wall(), palette.main, scatter(i, 0.2f));
        // The extra 0.02 laps under the next board, so no gap shows between them.
        p.rect({x, seen.y, board + 0.02f, seen.h},
               Paint::vertical(seen, mix(tone, palette.field, 0.6f), mix(tone, palette.main, 0.7f)));
        p.rect({x, seen.y, 0.06f, seen.h}, palette.deep.alpha(0.1f));
        eachPassing(seen.y - 7, seen.top(), moved, 7, [&](int, float y) {
            // The shift depends on the board alone, so joints stay 7 apart on one board but differ
            // between neighbours. It can raise a joint by up to 7, which is why the range starts
            // that far below the view.
            y += scatter(i, 7, 1);
            p.rect({x, y, board, 0.06f}, palette.deep.alpha(0.1f));
            for (float nail : {0.4f, 1.1f}) p.circle({x + nail, y + 0.3f}, 0.06f, palette.deep.alpha(0.16f));
        });
    }
    eachPassing(seen.y - 7, seen.top() + 5, moved, 8.5f, [&](int n, float y) {
        // Shelf and skylight take opposite sides and swap with each number. An odd negative n also
        // leaves a remainder that isn't 0, so the swapping holds below zero.
        const float side = n % 2 ? -1 : 1;
        // Adding 30 keeps the number from going negative down to n = -30; drawShelf uses it to
        // index an array.
        drawShelf(p, {-2.7f * side, y + 0.2f}, n + 30);
        drawSkylight(p, {1.9f * side, y + 4.4f}, n + 30);
    });
    for (int i = 0; i < 22; ++i)  // dust
        p.circle(drifting(i, seen, seen.y * -0.8f, 0.3f), 0.03f + scatter(i, 0.05f, 2),
                 look::paper.alpha(0.5f + 0.3f * look::sway(2, i)));
}

void Attic::drawSkylight(Painter& p, Vec2 at, int number) const {
    const float radius = 1.5f;
    // Both are turned by -35 degrees and so stay at right angles: the light falls to the lower
    // left, and across is the width of the window seen along it.
    const Vec2 across = Vec2{radius, 0}.rotated(-35), fall = Vec2{0, -7}.rotated(-35);
    const Color dawn = mix(look::sunLight, white, 0.45f), frame = mix(wall(), palette.deep, 0.3f);
    // The shaft widens from 3 to 4.2 and fades to nothing at its end. The pane drawn next hides
    // where it begins.
    p.polygon({at + across, at - across, at + fall - across * 1.4f, at + fall + across * 1.4f},
              Paint::linear(at, dawn.alpha(0.45f), at + fall, dawn.alpha(0)));
    p.circle(at, radius, Paint::vertical(Rect::centred(at, {3, 3}), palette.sky, mix(dawn, palette.pop, 0.35f)));
    p.circle(at + Vec2{0.5f, scatter(number, 1) - 0.6f}, 0.5f, look::paper);
    look::drawCloud(p, at + Vec2{-0.4f + 0.2f * look::sway(0.4f, number), -0.55f}, 1.3f, white);
    for (Vec2 bar : {Vec2{radius, 0}, {0, radius}}) p.line(at - bar, at + bar, 0.12f, frame);
    p.ring(at, radius, 0.3f, frame);
    p.arc(at, radius + 0.05f, 0.12f, 0, 110, palette.field);
}

void Attic::drawShelf(Painter& p, Vec2 at, int number) const {
    static constexpr const char* things[]{"books", "teapot", "yarn", "guitar", "package", "alarm-clock", "amphora"};
    const Color board = mix(wall(), palette.deep, 0.25f);
    for (int i = 0; i < 2; ++i) {
        const float x = at.x - 0.65f + 1.3f * static_cast<float>(i);
        // Two things a shelf, walking through the list: number 30 takes places 4 and 5, number 31
        // takes 6 and then 0.
        p.picture(things[(number * 2 + i) % 7], Vec2{x, at.y + 0.6f}, 1.2f, white.alpha(0.42f));
        p.polygon({{x - 0.15f, at.y}, {x + 0.15f, at.y}, {x, at.y - 0.6f}}, board);
    }
    // Drawn last, so that the board covers the lower edges of the things and the tops of the
    // brackets.
    p.roundBox(Rect::centred(at, {3, 0.2f}), 0.1f, board);
}

void Attic::drawBeam(Painter& p, Rect box) const {
    const Color dark = look::shaded(palette.pop);
    // A beam that runs past a post gets a web in the corner beneath it; one that floats in the
    // middle touches neither post and gets none.
    if (box.x < -halfWidth) drawCobweb(p, {-halfWidth, box.y}, 1);
    else if (box.right() > halfWidth) drawCobweb(p, {halfWidth, box.y}, -1);
    p.roundBox({box.x - 0.2f, box.y - 0.35f, box.w, box.h}, SwingCourse::corner, palette.deep.alpha(0.2f));
    p.roundBox(box, SwingCourse::corner, dark);
    // Leaves 0.22 of the dark box showing as the underside.
    const Rect face{box.x, box.y + 0.22f, box.w, box.h - 0.22f};
    p.roundBox(face, 0.39f, Paint::vertical(face, look::lit(palette.pop), palette.pop));
    // The last stroke ends more than 0.6 before the beam does, clear of the nail at 0.42. A beam
    // 3.7 long gets two strokes.
    for (int i = 0; static_cast<float>(i) * 1.1f + 2 < box.w; ++i) {
        const Vec2 from{box.x + 0.75f + static_cast<float>(i) * 1.1f, face.y + 0.2f + scatter(i, 0.36f)};
        p.line(from, from + Vec2{0.65f, 0}, 0.07f, dark.alpha(0.4f));
    }
    for (float x : {box.x + 0.42f, box.right() - 0.42f}) p.circle({x, face.centre().y}, 0.11f, dark);
}

void Attic::drawPosts(Painter& p, Rect seen) const {
    const Color dark = look::shaded(palette.pop);
    for (float side : {-1.0f, 1.0f}) {
        // A scale of -1 mirrors everything up to the matching pop, so both posts are written as
        // the right one.
        p.push({}, 0, {side, 1});
        p.rect({halfWidth, seen.y, 1, seen.h}, mix(palette.pop, dark, 0.35f));
        // Only the edge colour breaks the mirroring: the left post is lit, as the skylights throw
        // their light to the left.
        p.rect({halfWidth, seen.y, 0.16f, seen.h}, side > 0 ? dark : look::lit(palette.pop));
        eachRepeat(seen.y - 1, seen.top(), 2.5f, [&](int n, float y) {
            // Grain and metal bands alternate up the post, and the early return skips the band on
            // odd numbers.
            if (n % 2) return p.line({halfWidth + 0.38f, y}, {halfWidth + 0.38f, y + 0.9f}, 0.07f, dark);
            p.roundBox({halfWidth - 0.03f, y, 1, 0.5f}, 0.1f, palette.shaded());
            p.circle({halfWidth + 0.3f, y + 0.25f}, 0.09f, palette.field);
        });
        p.pop();
    }
}

void Attic::drawFloor(Painter& p, Rect box) const {
    p.rect(box, Paint::vertical(box, palette.shaded(), palette.deep));
    eachRepeat(box.x, box.right(), 2.28f, [&](int, float x) {
        // The joist goes up to 0.5 below the floor's surface, so the plank drawn next covers its
        // upper end.
        p.roundBox({x + 0.5f, box.top() - 1.7f, 0.7f, 1.2f}, 0.15f, mix(look::shaded(palette.pop), palette.deep, 0.4f));
        // Planks are 2.22 wide at steps of 2.28, which leaves a gap of 0.06. The lighter face
        // starts 0.22 higher than the dark box and leaves a shaded lip.
        p.roundBox({x, box.top() - 0.8f, 2.22f, 0.8f}, 0.16f, look::shaded(palette.pop));
        p.roundBox({x, box.top() - 0.58f, 2.22f, 0.58f}, 0.16f, palette.pop);
    });
}

}  // namespace Tovani::Game::Casual::SpiderUp
