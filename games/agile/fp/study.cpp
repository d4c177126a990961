/*
 * Paints a room from back to front, since later shapes cover earlier ones: the window, then books
 * and clock, then the floor and its rug. Everything is placed from the centre of the given area,
 * with y growing upwards; only the boards and the strip above them take their width from the area,
 * so they reach its sides on a wider screen.
 */
#include "games/agile/fp/study.h"

#include "engine/core/time.h"

namespace Tovani::Game::Agile::FP {

using namespace engine;

void drawStudy(Painter& p, Rect all, const look::Palette& c) {
    const Vec2 middle = all.centre();
    const float floor = middle.y - 560, top = middle.y + 372;  // the cabinet's upper edge
    const Color wood = mix(c.field, c.main, 0.3f);

    const Vec2 window = middle + Vec2{330, 540};
    p.circle(window, 192, mix(c.sky, c.field, 0.75f));
    p.circle(window, 170, Paint::vertical({window.x - 170, window.y - 170, 340, 340}, mix(c.sky, white, 0.5f), white));
    p.rect({window.x - 7, window.y - 170, 14, 340}, mix(c.sky, c.field, 0.75f));
    p.rect({window.x - 170, window.y - 7, 340, 14}, mix(c.sky, c.field, 0.75f));

    // Books, the last one leaning, and a clock that ticks.
    constexpr float heights[]{150, 118, 136, 104, 142};
    for (int i = 0; i < 5; ++i) {
        const float x = middle.x + 84 + 46 * static_cast<float>(i);
        const Color cover = i % 2 ? mix(c.main, c.field, 0.4f) : mix(c.pop, white, 0.5f);
        // A book turns about the point where it stands on the cabinet's edge; its box starts 12
        // below, so the rounded lower corners stay under that edge.
        p.push({x, top}, i == 4 ? -12 : 0);
        p.roundBox({0, -12, 42, heights[i] + 12}, 8, cover);
        p.rect({0, heights[i] - 36, 42, 8}, white.alpha(0.5f));
        p.pop();
    }
    const Vec2 clock{middle.x + 410, top + 74};
    p.roundBox({clock.x - 62, top - 12, 124, 40}, 12, wood);
    p.circle(clock, 70, wood);
    p.circle(clock, 54, mix(c.sky, white, 0.6f));
    // Whole seconds make the hand jump instead of sweep, 6 degrees at a time: 15 gives -90, a
    // quarter turn. The short hand stands still.
    const float seconds = static_cast<float>(static_cast<int>(Time::now) % 60);
    p.line(clock, clock + Vec2{0, 40}.rotated(-6 * seconds), 7, c.deep.alpha(0.6f));
    p.line(clock, clock + Vec2{26, 10}, 9, c.deep.alpha(0.6f));

    const Rect boards{all.x, all.y, all.w, floor - all.y};
    p.rect(boards, Paint::vertical(boards, mix(c.field, c.main, 0.14f), mix(c.field, c.main, 0.4f)));
    p.rect({all.x, floor, all.w, 36}, mix(c.sky, c.field, 0.4f));
    p.ellipse({middle.x, floor - 150}, {640, 170}, mix(c.sky, c.field, 0.75f));
    p.ellipse({middle.x, floor - 150}, {580, 138}, mix(c.field, c.main, 0.1f));
}

}  // namespace Tovani::Game::Agile::FP
