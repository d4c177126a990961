#include "games/defence/bx/garden.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Defence::BX {

using namespace engine;

namespace {

constexpr float side = stepX * unit;

void drawHedges(Painter& p, const look::Palette& c, Rect bed) {
    for (float x : {bed.x - 516, bed.right() + 16}) p.rect({x, bed.y, 500, bed.h + 2}, mix(c.pop, c.deep, 0.5f));
    for (int i = 0; i < 30; ++i) {
        const float x = i % 2 ? 1 : -1, y = 20 + 94.0f * (i / 2);
        p.circle({x * (546 + look::scatter(i, 14)), y}, 70, mix(c.pop, c.deep, 0.08f + look::scatter(i, 0.25f, 1)));
    }
    for (int i = 0; i < 12; ++i)
        p.picture(i % 4 < 2 ? "rose" : "hibiscus", Vec2{i % 2 ? 518.0f : -518.0f, 110 + 108.0f * i}, 76, white,
                  9 * look::sway(1.3f, i));
    look::lipBox(p, {bed.x - 24, bed.top() + 8, bed.w + 48, 22}, 11, white, look::paper, look::sand, 8);
}

void drawSoil(Painter& p, const look::Palette& c) {
    p.rect({-1000, -900, 2000, 880}, mix(c.main, c.deep, 0.8f));
    for (int i = 0; i < 16; ++i) p.circle({-570 + 76.0f * i, -50}, 40, mix(c.pop, c.deep, 0.25f));
    p.rect({-1000, -56, 2000, 42}, c.pop);
    for (int i = 0; i < 9; ++i)
        look::drawFlower(p, {-480 + 120.0f * i, -190 - look::scatter(i, 150)}, 76, i % 2 ? c.field : white, c.pop);
}

}  // namespace

void drawBed(Painter& p, const look::Palette& c, bool danger) {
    const Rect bed{-sideWall * unit, -20, 2 * sideWall * unit, topWall * unit + 20};
    const Rect wall = bed.grown(20);
    p.rect({-1000, bed.top(), 2000, 900}, c.sky);
    for (float x : {-1.0f, 1.0f}) look::drawCloud(p, {x * 290, bed.top() + 70 + 14 * x}, 230, white.alpha(0.7f));
    p.rect(wall, Paint::vertical(bed, mix(c.sky, c.field, 0.7f), mix(c.sky, white, 0.55f)));
    for (int i = -4; i < 4; ++i) p.rect({(i + 0.5f) * side - 3, 0, 6, bed.top()}, white.alpha(0.4f));
    for (int i = 1; i < 11; i += 2) p.rect({bed.x, bed.top() - i * side - 3, bed.w, 6}, white.alpha(0.4f));
    for (int i = 0; i < 6; ++i)
        p.circle({-410 + 164.0f * i, look::scatter(i, 70) - 20}, 120, mix(c.sky, c.field, i % 2 ? 0.6f : 0.9f));
    const Color warning = look::berry.alpha(danger ? 0.7f + 0.3f * look::sway(8) : 0.4f);
    for (int i = 0; i < 16; ++i) p.roundBox({bed.x + 16 + 60.0f * i, 1.5f * side - 10, 36, 8}, 4, warning);
    drawHedges(p, c, bed);
    drawSoil(p, c);
}

void drawSpot(Painter& p, const look::Palette& c, Vec2 at) {
    p.circle(at, 17, Paint::radial(at + Vec2{6, 8}, 20, c.shaded(), look::ink));
}

void drawCell(Painter& p, const look::Palette& c, const Cell& cell, Vec2 at) {
    if (cell.kind == Cell::AddCoin) return p.picture("coin", at, 70, white, 10 * look::sway(3, cell.column));
    if (cell.kind == Cell::AddBall) {
        p.circle(at, 34, white);
        p.ring(at, 34 * (1 + 0.1f * look::sway(10, cell.column)), 9, c.pop);
        return drawSpot(p, c, at);
    }
    const Color clay = GetColorFromCount(cell.Count), dark = look::shaded(clay);
    const float pulse = 1 - 0.1f * clamp01(1 - std::fabs(cell.sinceHit - 0.05f) / 0.05f);
    p.push(at, cell.nearFloor() ? 3 * look::sway(18, cell.column) : 0, {pulse, pulse});
    if (cell.kind == Cell::round) {
        p.circle({0, -3}, 51, dark);
        p.circle({0, 3}, 49, Paint::radial({18, 26}, 70, look::lit(clay), clay));
        p.roundBox({-30, 36, 60, 17}, 8, dark);
    } else {
        p.roundBox({-48, -52, 96, 90}, {0, 0, 24, 24}, dark);
        p.roundBox({-48, -43, 96, 66}, {0, 0, 22, 22}, clay);
        p.roundBox({-53, 29, 106, 23}, 9, look::lit(clay));
    }
    TextStyle number = look::round(cell.Count > 99 ? 42 : 52, white);
    number.outline = 5, number.outlineColor = mix(dark, c.deep, 0.7f);
    p.text(concat(cell.Count), {0, -8}, number);
    p.pop();
}

}  // namespace Tovani::Game::Defence::BX
