/*
 * Paints the night wood and the mossy frame of the board from back to front, so that later shapes
 * cover earlier ones. The trees, the ground and the plants are placed from boardHeight(), with y
 * growing upwards, and so move with the board.
 */
#include "games/eliminate/zaz/wood.h"

#include "platform/kit/board_fit.h"
#include "platform/kit/scenery/plants.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;

float boardHeight() { return raisedMiddle(-90, 756); }

void drawWood(Painter& p, Rect screen, const look::Palette& c) {
    const float rim = boardHeight() + 500, ground = boardHeight() - 470;
    for (float x : {screen.x, 260.0f})  // none behind the score
        look::drawStars(p, {x, rim + 200, 280, screen.top() - rim - 200}, x < 0 ? 9 : 7);
    p.glow({330, rim + 190}, {330, 330}, c.lit().alpha(0.3f));
    p.circle({330, rim + 190}, 138, mix(c.lit(), look::paper, 0.7f));
    // Nine trees stand 135 apart, from -540 to 540. Those right of 60 start 130 lower, on the side
    // where the bright disc stands at x = 330.
    for (int i = 0; i < 9; ++i) {
        const float x = -540 + 135.0f * i, top = rim + (x > 60 ? 40 : 170) + look::scatter(i, 150);
        // Three stacked triangles, each lower and wider than the last, with half widths of 60, 83
        // and 110.
        for (float down : {0.0f, 70.0f, 150.0f})
            p.polygon({{x, top - down}, {x - 60 - down / 3, top - down - 130}, {x + 60 + down / 3, top - down - 130}},
                      mix(c.sky, c.deep, i % 2 ? 0.35f : 0.6f));
    }
    const Rect floor{screen.x, screen.y, screen.w, ground - screen.y};
    p.rect(floor, Paint::vertical(floor, mix(c.sky, c.field, 0.45f), c.deep));
    // At a radius of 130 and 180 apart, neighbouring circles overlap into one bumpy edge.
    for (int i = 0; i < 7; ++i)
        p.circle({-540 + 180.0f * i, screen.y - 50 + look::scatter(i, 50)}, 130, mix(c.deep, c.field, i % 2 * 0.16f));
    for (float side : {-1.0f, 1.0f}) {
        p.picture("herb", Vec2{side * 490, ground - 200}, 230, look::white.alpha(0.55f), side * 10 + 3 * look::sway(1));
        p.glow({side * 420, ground - 270}, {130, 110}, c.pop.alpha(0.22f));
        // The right one is 136 in size and the left one 104, so the two sides are no exact mirror
        // image.
        p.picture("mushroom", Vec2{side * 420, ground - 260}, 120 + 16 * side, look::white, side * 8);
    }
    for (int i = 0; i < 14; ++i) {
        const Vec2 at = look::scatter(i, screen) + Vec2{look::sway(0.5f, i), look::sway(0.7f, i + 5)} * 36;
        const float light = 0.6f + 0.4f * look::sway(2, i);
        p.glow(at, {34, 34}, c.pop.alpha(0.5f * light));
        p.circle(at, 5, look::sunLight.alpha(light));
    }
}

void drawMossBed(Painter& p, Rect board, const look::Palette& c) {
    const Rect bed = board.grown(26);
    const Color moss = mix(c.field, c.main, 0.25f);
    look::lipBox(p, bed, 48, moss, c.field, mix(c.field, c.deep, 0.5f), 16);
    // The lumps run from 48 to 984 along the bed. That suits a board 980 wide, whose bed is 1032:
    // both ends stop where the rounded corners begin.
    for (int i = 0; i < 19; ++i) p.circle({bed.x + 48 + 52.0f * i, bed.top() - 16}, 24 + look::scatter(i, 16), moss);
    // Comes after the lumps to cover their lower parts. It ends 20 inside the bed, which leaves a
    // rim of moss.
    p.roundBox(board.grown(6), 30, Paint::vertical(board, c.deep, mix(c.deep, c.sky, 0.8f)));
    for (int i = 0; i < 26; ++i) drawTuft(p, look::scatter(i, board.grown(-60)), c.field.alpha(0.24f));
}

}  // namespace Tovani::Game::Eliminate::ZAZ
