/*
 * Draws the harbour and its pipes, with y growing upwards. harbourWall is the shared measure: the
 * sea line, stones, boat and near waves all hang on it. drawHarbour paints from back to front, so
 * its order of calls decides what covers what. drawPipe lays the same shape several times over
 * through strokePipe, which draws round (0, 0).
 */
#include "games/brain/cp/harbour.h"

#include <bit>

#include "platform/kit/grid_layout.h"
#include "platform/kit/scenery/band.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::CP {

using namespace engine;

namespace {

constexpr Color copper = rgb(0xF08A3C), copperLit = rgb(0xFFB866), dry = rgb(0x8A3F2E), water = rgb(0x4FDBFF);

void drawWaves(Painter& p, Rect screen, float level, float pace, Color top, Color bottom) {
    // A negative pace sends the waves the other way; they rise and dip by 11 round the level.
    const float phase = static_cast<float>(Time::sinceSceneLoad) * pace;
    const Band<54> sea(screen.x, screen.right(), screen.y,
                       [&](float x) { return level + 11 * std::sin(x / 46 + phase); });
    sea.fill(p, Paint::linear({0, level}, top, {0, screen.y}, bottom));
}

void strokePipe(Painter& p, Openings openings, float half, float width, Color color) {
    for (int side = 0; side < 4; ++side)
        if (openings == turnedClockwise(0b0011, side)) {
            // The arc runs about the corner between the two open sides, from the middle of one
            // edge to the middle of the other. Sides 0 and 1 give 90 to 180 degrees.
            const float from = 90 - 90 * static_cast<float>(side);
            return p.arc((towards(side) + towards((side + 1) % 4)) * half, half, width, from, from + 90, color, false);
        }
    for (int side = 0; side < 4; ++side) {
        // Bars reach a little past the middle so that opposite ones overlap: with half at 100 they
        // run from -2 to 100.
        const Vec2 size = side % 2 ? Vec2{width, half + 2} : Vec2{half + 2, width};
        if (opensTo(openings, side)) p.rect(Rect::centred(towards(side) * (half / 2 - 1), size), color);
    }
    // Two openings can only be a straight pipe here, as bends have returned. Other shapes get a
    // disc over the joint or dead end.
    if (std::popcount(static_cast<unsigned>(openings)) != 2) p.circle({}, width * 0.72f, color);
}

}  // namespace

Rect harbourWall() {
    const Rect room = freeRoom();
    // Of the height beyond 1576, 45 percent goes below the wall, 45 above and a tenth into it: a
    // room of 1576 gives a wall of 1246, one of 1776 a wall of 1266.
    const float spare = std::max(0.0f, room.h - 1576), sea = room.y + 220 + spare * 0.45f;
    return {-540, sea, 1080, room.top() - 110 - spare * 0.45f - sea};
}

void drawHarbour(Painter& p, Rect screen, const look::Palette& palette, Rect hidden) {
    const Rect wall = harbourWall(), sky{screen.x, wall.top(), screen.w, screen.top() - wall.top()};
    look::drawSky(p, sky, {.above = palette.field, .below = palette.sky, .light = {330, sky.y + 150}, .reach = 300},
                  {{{-300, sky.y + 130}, 220, 0.7f}, {{250, sky.y + 190 + (sky.h - 400) * 0.5f}, 170, 0.6f}});
    p.picture("house", {360, sky.y + 62}, 150);
    p.picture("deciduous-tree", {474, sky.y + 52}, 120);
    p.picture("anchor", {-430, sky.y + 50}, 112, look::white, 12);
    p.picture("ring-buoy", {-320, sky.y + 42}, 92);

    // Reaches 30 below the sea line, since the waves dip 11 below it and would bare a gap.
    const Rect stones{wall.x, wall.y - 30, wall.w, wall.h + 30};
    p.rect(stones,
           Paint::vertical(stones, mix(palette.field, palette.main, 0.25f), mix(palette.field, palette.main, 0.75f)));
    int row = 0;
    for (float y = wall.top() - 124; y > stones.y - 90; y -= 92, ++row)
        for (int column = 0; column < 7; ++column) {
            // Odd rows are shifted by 95, half a step, and gaps of 10 remain both ways.
            const Rect stone{wall.x + 190.0f * column - (row % 2 ? 130 : 35), y, 180, 82};
            // With both corners inside, the whole stone lies behind the board.
            if (hidden.contains({stone.x, stone.y}) && hidden.contains({stone.right(), stone.top()})) continue;
            p.roundBox(stone, 16, palette.sky.alpha(0.08f + look::scatter(row * 7 + column, 0.13f)));
        }
    for (int stone = 0; stone < 5; ++stone)
        look::lipBox(p, {wall.x - 14 + 222.0f * stone, wall.top() - 24, 218, 34}, 14, look::white, palette.sky,
                     palette.field, 8);

    drawWaves(p, screen, wall.y, 1.1f, mix(palette.main, palette.deep, 0.7f), palette.deep);
    p.rect({screen.x, wall.y + 12, screen.w, 8}, palette.sky.alpha(0.3f));
    look::drawRipples(p, {screen.x, wall.y - 130, screen.w, 100}, 9);
    p.picture("sailboat", {-400, wall.y - 50 + 6 * look::sway(1.4f)}, 150, look::white, 5 * look::sway(1.1f));
}

void drawNearWaves(Painter& p, Rect screen, const look::Palette& palette) {
    drawWaves(p, screen, harbourWall().y - 186, -1.5f, palette.main.alpha(0.9f), palette.shaded());
}

void drawSpout(Painter& p, Vec2 foot, float height, float age) {
    constexpr int drops = 26;
    for (int drop = 0; drop < drops; ++drop) {
        // Each drop sets out a little after the one before, then repeats its flight; drop 13 first
        // shows after about 0.42 seconds.
        const float flown = age * 1.2f - static_cast<float>(drop) / drops;
        if (flown < 0) continue;
        const float t = look::wrapped(flown, 1), sideways = (look::scatter(drop, 2) - 1) * 0.8f * t * t;
        // The path peaks near t = 0.69 at about the full height and ends at 0.8 of it, while the
        // drop shrinks.
        p.circle(foot + Vec2{sideways, 2.9f * t - 2.1f * t * t} * height, height * 0.05f * (1.1f - t * t * t),
                 drop % 3 ? water : look::white);
    }
}

void drawPipe(Painter& p, Openings openings, float cell, float wet, float degrees) {
    const float half = cell / 2;
    p.push({0, -cell * 0.035f}, degrees);
    strokePipe(p, openings, half * 0.96f, cell * 0.36f, look::shaded(copper));
    p.pop();
    p.push({}, degrees);
    strokePipe(p, openings, half, cell * 0.36f, copper);
    for (int side = 0; side < 4; ++side) {
        // Collars run from 0.39 to 0.5 of the cell, so they end on its edge.
        const Vec2 size = side % 2 ? Vec2{0.46f, 0.11f} : Vec2{0.11f, 0.46f};
        if (opensTo(openings, side))
            p.roundBox(Rect::centred(towards(side) * (cell * 0.445f), size * cell), cell * 0.04f, copperLit);
    }
    // The water widens from 0.15 to 0.23 of the cell and so stays within the copper's 0.36.
    strokePipe(p, openings, half, cell * mix(0.15f, 0.23f, wet), mix(dry, water, wet));
    p.pop();
}

}  // namespace Tovani::Game::Brain::CP
