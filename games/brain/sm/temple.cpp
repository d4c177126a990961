/*
 * Draws the flat scenery around the 3D wall and keeps the little state that animates it. Events
 * from the rules come in through show(), which stamps the moment, turns the figure and adds to its
 * tracks; update() eases the heading, and draw() reads stamps and game to paint from back to
 * front. Nearly everything on the wall goes through enter(), which projects a place and sets a
 * scale by cell, so sizes are in hundredths of a cell. The game itself is only read.
 */
#include "games/brain/sm/temple.h"

#include "engine/scene/stage.h"
#include "platform/kit/scenery/motes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::SM {

using namespace engine;

namespace {

constexpr Color flame = rgb(0xFFB341), vine = rgb(0x2F9A4C), nightLeaf = rgb(0x083336);

void drawFern(Painter& p, Vec2 foot, float length, Color color, int index) {
    for (int leaf = -2; leaf <= 2; ++leaf) {
        // Outer leaves are shorter: with a length of 100 the middle one reaches 100 and the two at
        // the sides 72.
        const float reach = length * (1 - 0.14f * std::abs(leaf));
        p.push(foot, leaf * 29 + 3 * look::sway(0.9f, index + leaf));
        p.ellipse({0, reach / 2}, {reach * 0.13f, reach / 2}, leaf > 0 ? mix(color, rgb(0xA4D458), 0.12f) : color);
        p.pop();
    }
}

void drawTorch(Painter& p, int index) {
    const float flicker = 1 + 0.08f * look::sway(9, index);
    p.glow({0, 26}, Vec2{125, 125} * flicker, flame.alpha(0.55f));
    p.line({0, -36}, {0, 0}, 14, rgb(0x7A4A2B));
    p.roundBox({-19, -8, 38, 17}, 7, rgb(0x57301E));
    p.picture("fire", Vec2{0, 36}, 64 * flicker, white, 5 * look::sway(5, index));
}

void drawVine(Painter& p, int index) {
    // Index 4 gives 3 + 1 lengths: a stem of 88 units with five leaves on alternate sides.
    const int leaves = 3 + index % 3;
    p.push({0, 48}, 3 * look::sway(1.1f, index));
    p.line({0, 0}, {0, -22.0f * leaves}, 5, mix(vine, nightLeaf, 0.3f));
    for (int i = 0; i <= leaves; ++i) {
        const float side = i % 2 ? 1 : -1;
        p.push({side * 13, -22.0f * i}, side * -28);
        p.ellipse({}, {17, 10}, i % 2 ? mix(vine, rgb(0xA4D458), 0.3f) : vine);
        p.pop();
    }
    p.pop();
}

}  // namespace

void drawJungle(Painter& p, Rect) {
    const Rect screen = Rect::centred({}, stage().screen());
    look::drawStars(p, {-520, 200, 1040, screen.top() - 200}, 12);
    p.picture("crescent-moon", Vec2{-330, screen.top() - 370}, 130);
    for (int i = 0; i < 7; ++i) {
        const Vec2 crown{-570 + 190.0f * i, 130 + look::scatter(i, 330)};
        const Color shade = mix(nightLeaf, rgb(0x1B6553), 0.3f + 0.2f * (i % 3));
        p.line({crown.x + 30, screen.y}, crown, 30, shade);
        for (float turn : {-55.0f, 55.0f}) {
            p.push(crown, turn);
            drawFern(p, {}, 190, shade, i);
            p.pop();
        }
    }
}

void Temple::show(const GameManager::Events& events) {
    if (events.walked) {
        facing = *events.walked;
        // The rules have already moved pos, so one step back is the cell just left. This needs the
        // event to be shown before the next step.
        tracks.push_back(game.player.pos - facing);
        walked.mark();
    } else if (events.refused) {
        facing = *events.refused;
        bumped.mark();
    }
    if (events.won) won.mark();
    if (events.lost) lost.mark();
}

void Temple::update() {
    // The remainder takes the shorter way round: from 0 to 270 it gives −90, not three quarters of
    // a turn.
    heading += std::remainder(angleOf(placeOf(facing)) - heading, 360.0f) * clamp01(22 * Time::delta);
    pickupDegrees += 1;
}

bool Temple::enter(Painter& p, Vec3 place, float smallest) const {
    const Vec2 at = shell.seenAt(place).xy();
    // The scale is the distance on screen between this place and the next column. At 150 units a
    // cell it is 1.5; under 24 the detail is too small and is left out, unless the caller asks for
    // a larger smallest size.
    const float cell = std::max(smallest, shell.seenAt(place + Vec3{1, 0}).x - at.x);
    if (cell < 24 || std::abs(at.y) > stage().screen().y / 2 + 3 * cell) return false;
    p.push(at, 0, Vec2{cell, cell} / 100);
    return true;
}

void Temple::draw(Painter& p) {
    for (int y = 1; y < game.levelGenerator.height; ++y) drawRow(p, y);
    // Tracks are kept for the whole level, but only the newest 24 are drawn, and only where the
    // wall behind them still stands.
    for (Index cell : std::span(tracks).last(std::min<size_t>(tracks.size(), 24)))
        if (wall.stands(cell) && enter(p, {placeOf(cell), 0.3f})) {
            p.circle({}, 9, flame.alpha(0.7f));
            p.pop();
        }
    drawGround(p);
    drawGoal(p);
    drawLizard(p);
    const Rect screen = Rect::centred({}, stage().screen());
    for (int i = 0; i < 9; ++i)  // fireflies
        p.glow(hovering(i, screen, 50), {20, 20}, rgb(0xF4FF9A, 0.5f + 0.4f * look::sway(2, i)));
}

void Temple::drawRow(Painter& p, int y) const {
    const bool torch = y % 3 == 2;
    // Torches change sides on the frame columns: row 2 has x = 0, row 5 has x = 9. Vines are
    // spread by the row number: row 3 gives 21 % 10 = 1, row 4 gives 8.
    const Index cell{torch ? (y % 2) * (LevelGen::width - 1) : y * 7 % LevelGen::width, y};
    const LevelGen& maze = game.levelGenerator;
    // A vine can hang below its own cell, so the one underneath must be wall as well, or it would
    // dangle into a passage.
    if (maze.isOpen(cell) || (!torch && maze.isOpen(cell + down)) || !wall.stands(cell)) return;
    if (!enter(p, {placeOf(cell), -0.5f})) return;
    torch ? drawTorch(p, y) : drawVine(p, y);
    p.pop();
}

void Temple::drawGround(Painter& p) const {
    if (!enter(p, {4.5f, -0.4f, -0.5f}, 60)) return;
    const Rect soil{-2400, -1400, 4800, 1400};
    p.rect(soil, Paint::linear({0, 0}, rgb(0x1F6B4C), {0, -380}, shell.palette.deep));
    for (int i = -5; i <= 5; ++i) {
        drawFern(p, {i * 135.0f, -22}, 80 + look::scatter(i + 5, 36), i % 2 ? vine : rgb(0x4FAE52), i);
        // In C++ a negative i never leaves 1 here (−5 % 3 is −2), so the left side needs its own
        // case.
        if (i % 3 == 1 || i == -4) p.picture(i > 0 ? "mushroom" : "hibiscus", Vec2{i * 135.0f - 60, -22}, 62);
        if (i % 2) drawFern(p, {i * 112.0f, -400 + 22.0f * std::abs(i)}, 250, rgb(0x14563F), i);
    }
    p.pop();
}

void Temple::drawGoal(Painter& p) const {
    if (won.marked() || !enter(p, {placeOf(game.levelGenerator.goal()), -0.2f}, 56)) return;
    p.glow({}, Vec2{150, 150} * (1 + 0.1f * look::sway(3)), white.alpha(0.4f));
    // The width swings between 0.6 and 1, which makes a flat picture look as if it turned.
    p.push({0, 5 * look::sway(2.5f)}, 0, {0.6f + 0.4f * std::abs(std::cos(toRadians(pickupDegrees))), 1});
    p.picture("glowing-star", Vec2{}, 112);
    p.pop();
    p.pop();
}

void Temple::drawLizard(Painter& p) const {
    constexpr float spriteHeading = 98;
    // A refused step pushes the figure up to 0.18 of a cell towards the wall and back, without
    // touching its position in the rules.
    const Vec2 bump = placeOf(facing) * 0.18f * bumped.hump(0.18f);
    // The smallest size keeps the figure visible when the whole wall is in view and the cells have
    // become tiny.
    if (!enter(p, {game.player.position + bump, -0.2f}, 56)) return;
    const float joy = won.marked() ? std::abs(std::sin(won.since() * 7)) : 0;
    const float wriggle = 20 * walked.wobble(0.3f, 34) + 3 * look::sway(2);
    p.glow({}, {120, 120}, flame.alpha(0.7f));
    p.circle({0, -4}, 47, look::sunLip);
    p.circle({}, 47, Paint::radial({}, 50, white, look::sunLight));
    p.picture("lizard", Vec2{0, 40 * joy}, 108 + 30 * joy, white, heading - spriteHeading + wriggle);
    if (lost.marked()) p.picture("dizzy", Vec2{0, 52}, 64, white, 15 * look::sway(7));
    p.pop();
}

}  // namespace Tovani::Game::Brain::SM
