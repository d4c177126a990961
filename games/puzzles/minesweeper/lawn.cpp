/*
 * Paints the backdrop and the pieces of a cell, keeping no state between calls. What looks random
 * comes from look::scatter with a seed, taken from the cell or from a loop's index, so a leaf
 * keeps its look from frame to frame. Movement comes from the scene's clock, from look::sway, or
 * from the age or share that the caller passes in.
 */
#include "games/puzzles/minesweeper/lawn.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/motes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::MineSweeper {

using namespace engine;

namespace {

constexpr Color grass = rgb(0xF1FACF), darkGrass = rgb(0xE2F2B4), turf = rgb(0x8CC45C);
constexpr Color leafColours[]{rgb(0xFFC85A), rgb(0xFFB05C), rgb(0xF0682E), rgb(0xFFD98A)};

// Cell (2, 3) gives 14 + 27 + 6 = 47, and 47 % 4 = 3 picks the last leaf colour. Board cells give
// no negative seed, which drawLeaf needs for its index.
int seedOf(Index cell) { return cell.x * 7 + cell.y * cell.y * 3 + cell.x * cell.y; }

void drawLeaf(Painter& p, int seed, Vec2 at, float size, float degrees, float alpha = 1) {
    p.picture("leaf", at, size, leafColours[seed % 4].alpha(alpha), degrees + look::scatter(seed, 360));
}

}  // namespace

void drawAutumn(Painter& p, Rect screen, const look::Palette& c) {
    const float horizon = screen.top() - look::Hud::below() - 150;
    for (const float side : {-1.0f, 1.0f}) {
        p.ellipse({side * 380, horizon - 40}, {520, 150 + side * 30}, mix(c.sky, c.main, 0.3f + side * 0.06f));
        p.line({side * 500, horizon}, {side * 500, horizon + 240}, 34, mix(c.field, c.deep, 0.35f));
        for (int i = 0; i < 4; ++i)
            p.circle({side * (560 - 64 * float(i % 3)) + 4 * look::sway(1, i), horizon + 250 + 76 * float(i)}, 118,
                     mix(c.field, c.main, 0.62f - 0.13f * float(i)));
    }
    const Rect meadow{screen.x, screen.y, screen.w, horizon - screen.y};
    p.rect(meadow, Paint::vertical(meadow, rgb(0xDDE69A), rgb(0xA9CF6E)));
    // These lie still, as their places depend on the index alone; the seven below move with time.
    for (int i = 0; i < 44; ++i) drawLeaf(p, i, look::scatter(i, meadow), 46 + look::scatter(i, 34, 2), 0, 0.85f);
    const float time = static_cast<float>(Time::sinceSceneLoad);
    for (int i = 0; i < 7; ++i)
        drawLeaf(p, i, drifting(i, screen.grown(50), -60 * time, 50), 52, time * look::scatter(i, 45, 2));
}

void drawTurf(Painter& p, Rect box) { look::lipBox(p, box, 36, turf, turf, mix(turf, look::leafLip, 0.7f), 14); }

void drawGrass(Painter& p, Index cell) {
    p.roundBox({-49, -49, 98, 98}, 12, (cell.x + cell.y) % 2 ? grass : darkGrass);
}

// A press lifts the face's lower edge and lowers its upper one alike: the box moves down by 7,
// while the shaded box behind stays where it is.
void drawLeaves(Painter& p, Index cell, const look::Palette& c, bool pressed) {
    const float sunk = pressed ? 7 : 0;
    const Color face = (cell.x + cell.y) % 2 ? c.main : mix(c.main, c.lit(), 0.4f);
    p.roundBox({-47, -48, 94, 60}, 20, c.shaded());
    p.roundBox({-47, -38 - sunk, 94, 86}, 20, face);
    drawLeaf(p, seedOf(cell), {0, 5 - sunk}, 62, 0, 0.55f);
}

// The share runs from 0 to 1. Sideways the way grows with its square, so at 0.5 a leaf has gone a
// quarter of its x and half of its y. It stays opaque up to two thirds and has faded out at 1. The
// second leaf spins the other way.
void drawBlownLeaves(Painter& p, Index cell, float share) {
    for (int i = 0; i < 2; ++i) {
        const int seed = seedOf(cell) + i;
        const Vec2 wind{120 + look::scatter(seed, 260), 60 + look::scatter(seed, 240, 1)};
        drawLeaf(p, seed, {wind.x * share * share, wind.y * share}, 74, (i ? 300 : -240) * share,
                 clamp01(3 - 3 * share));
    }
}

// Takes counts up to 8, one colour for each; 0 draws nothing.
void drawCount(Painter& p, int bombsAround, float age) {
    constexpr Color colours[]{{0.2f, 0.2f, 1}, {0, 0.75f, 0}, {1, 0, 0}, {0, 0, 0.75f}, {1, 0.92156863f, 0.015686275f},
                              {0, 1, 1},       {1, 0, 1},     look::ink};
    if (bombsAround < 1) return;
    TextStyle style = look::round(68, colours[bombsAround - 1]);
    if (bombsAround == 5 || bombsAround == 6) {  // too pale for the grass
        style.outline = 5;
        style.outlineColor = look::ink;
    }
    // A fresh number swells to about 1.64 times its size after 0.09 seconds, then swings back to
    // 1. By age 2 the swing is too small to see, so the default age draws the number at rest.
    p.push({}, 0, Vec2{1, 1} * (1 + (age < 2 ? 2 * std::exp(-9 * age) * std::sin(9 * age) : 0)));
    p.text(std::to_string(bombsAround), {}, style);
    p.pop();
}

// The paper covers the same box as the unpressed face in drawLeaves, so the flag goes on after the
// leaves. The pole and cloth grow from nothing within a quarter of a second; the default age of 1
// shows them full-grown.
void drawFlag(Painter& p, const look::Palette& c, float age) {
    p.roundBox({-47, -38, 94, 86}, 20, look::paper);
    p.push({-16, -24}, 0, Vec2{1, 1} * ease::outBack(clamp01(age * 4)));
    p.polygon({{0, 62}, {52, 42 + 3 * look::sway(5)}, {0, 20}}, c.pop);
    p.line({}, {0, 60}, 9, c.deep);
    p.pop();
}

}  // namespace Tovani::Game::MineSweeper
