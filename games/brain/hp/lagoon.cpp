/*
 * Paints the game's scenery and pieces: water, turtle, tray, glass tiles and field. Each function
 * lays its shapes from back to front, so the order of calls is the depth. Nothing moves by stored
 * state: swaying, blinking and swimming are worked out anew for every frame, and callers pass in
 * what depends on play, such as stroke, glad and polished. Only the light of the background looks
 * at the player's record.
 */
#include "games/brain/hp/lagoon.h"

#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/levels/level_background.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/scenery/motes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::HP {

using namespace engine;

namespace {

constexpr Color skin = rgb(0x9BD66B), skinShade = rgb(0x62B25F), horn = rgb(0x1C8676), hornDeep = rgb(0x0A4241);
constexpr Color rim = rgb(0xF4D58A), pebble = rgb(0xB4AEC0);

/// The day goes on as a world is played through: morning, noon, evening.
Color lightOfLevel(const look::Palette& palette) {
    static constexpr int levelIndexes[]{1, 21, 41};
    // Looked up once, at the first call. The dereference needs the catalogue to list this id.
    static GameRecord& record = GameRecord::of(*findByDappid("DuriZezovu"));
    const Color lights[]{palette.sky, rgb(0xFFF3B8), rgb(0xD6CCFF)};
    return lights[backgroundFor(record.user().number("current_level"), levelIndexes)];
}

void drawFlipper(Painter& p, Vec2 joint, float degrees, float length) {
    // From here x runs along the flipper from its joint, so spots at 0.55, 0.7 and 0.85 of the
    // length stay on it whatever the angle.
    p.push(joint, degrees);
    p.ellipse({length * 0.45f, -8}, {length * 0.6f, length * 0.3f}, skinShade);
    p.ellipse({length * 0.45f, 0}, {length * 0.6f, length * 0.28f}, skin);
    for (int i = 0; i < 3; ++i)
        p.circle({length * (0.55f + 0.15f * static_cast<float>(i)), i % 2 ? 14.0f : -10}, 11, skinShade);
    p.pop();
}

}  // namespace

void drawLagoon(Painter& p, Rect screen, const look::Palette& palette) {
    p.rect(screen, Paint::vertical(screen, lightOfLevel(palette), mix(palette.field, palette.main, 0.75f)));
    look::drawRipples(p, {screen.x, screen.y, screen.w, screen.h - 300}, 26);
    drawBubbles(p, screen, {.count = 10, .radius = 21, .speed = 36, .color = white.alpha(0.55f)});
    // A fish covers its 1240 units at 40 a second, 31 s a round, and starts again 80 beyond the
    // right edge; scatter() keeps the three from swimming in step.
    for (int i = 0; i < 3; ++i)
        p.picture(
            i == 1 ? "fish" : "tropical-fish",
            Vec2{screen.right() + 80 - look::wrapped(static_cast<float>(Time::now) * 40 + look::scatter(i, 1240), 1240),
                 screen.top() - 370 - 390 * static_cast<float>(i)},
            84, white.alpha(0.8f), 6 * look::sway(3, i));
}

void drawTurtle(Painter& p, float stroke, bool glad) {
    constexpr float radius = shellRadius + 16;
    // At rest the flippers sway by 5 degrees; a stroke adds up to 24 at a quicker pace.
    const float beat = 5 * look::sway(1.6f) + 24 * stroke * look::sway(13);
    p.push({}, turtleHeading);
    for (float side : {-1.0f, 1.0f}) {
        drawFlipper(p, Vec2{radius - 10, 0}.rotated(side * 62), side * (104 + beat), 190);
        drawFlipper(p, Vec2{radius - 10, 0}.rotated(side * 146), side * (160 - beat), 130);
    }
    p.ellipse({-radius - 30, 0}, {56, 22}, skinShade);
    const Vec2 head{radius + 88, 5 * look::sway(1.1f)};
    p.ellipse(head - Vec2{10, 0}, {112, 88}, skinShade);
    p.ellipse(head, {106, 82}, Paint::radial(head + Vec2{40, 0}, 140, look::lit(skin), skin));
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 eye = head + Vec2{26, side * 42};
        p.circle(head + Vec2{-12, side * 58}, 14, rgb(0xFF8355).alpha(0.5f));
        // Without glad the eyes shut only near the crest of the sway, which makes a short blink.
        if (glad || look::sway(1.4f) > 0.995f) {
            p.arc(eye, 13, 8, -80, 80, hornDeep);
            continue;
        }
        p.circle(eye, 16, hornDeep);
        p.circle(eye + Vec2{5, -3}, 6, white);
    }
    p.arc(head + Vec2{52, 0}, 28, 7, -50, 50, hornDeep);
    // The shell is painted after the turn is undone: it hides the roots of the limbs, and its
    // light stays put whatever the heading.
    p.pop();
    p.circle({0, -16}, radius + 30, mix(rim, hornDeep, 0.4f));
    p.circle({}, radius + 30, rim);
    for (float degrees = 0; degrees < 360; degrees += 15)
        p.line(Vec2{radius, 0}.rotated(degrees), Vec2{radius + 25, 0}.rotated(degrees), 6, mix(rim, hornDeep, 0.22f));
    p.circle({}, radius, Paint::radial({130, 190}, radius * 1.7f, rgb(0x3CC0A0), horn));
}

void drawBeach(Painter& p, Rect tray) {
    const Rect sand = tray.grown(28);
    p.roundBox(sand.grown(12 + 4 * look::sway(1.5f)), 84, white.alpha(0.4f));
    look::lipBox(p, sand, 72, look::paper, rgb(0xFFF0D2), look::sand, 14);
    p.picture("spiral-shell", Vec2{sand.right() - 50, sand.top() + 8}, 76, white, 12);
}

Color glassOf(int id) {
    static constexpr Color tileSprites[Const::MOST_PIECES]{rgb(0xFF7A45), rgb(0xFFC42E), rgb(0x45A8FF), rgb(0xF2508B),
                                                           rgb(0x9BD93C), rgb(0xA873F2), rgb(0x4FE0D2), rgb(0xE23B3B),
                                                           rgb(0x5A67E8), rgb(0xFFA9C9), rgb(0xB87545), rgb(0x3FB56B)};
    // id must be from 0 to MOST_PIECES - 1, as it indexes the table directly.
    return tileSprites[id];
}

void drawHexagon(Painter& p, Vec2 at, float radius, const Paint& paint) {
    Vec2 corners[12];
    // Two points for each of the six corners, 4.5 degrees to either side, cut the tips off: i = 2
    // and 3 give 55.5 and 64.5 degrees.
    for (int i = 0; i < 12; ++i)
        corners[i] = at + Vec2{radius * 0.96f, 0}.rotated(60 * static_cast<float>(i / 2) + (i % 2 ? 4.5f : -4.5f));
    p.polygon(corners, paint);
}

void drawGlass(Painter& p, Vec2 at, Color color) {
    drawHexagon(p, at, EDGE_SIZE, Paint::linear(at - Vec2{16, 34}, look::shaded(color), at + Vec2{8, 10}, color));
    drawHexagon(p, at + Vec2{1, 3}, 31,
                Paint::linear(at - Vec2{14, 24}, color, at + Vec2{16, 28}, mix(color, white, 0.5f)));
    p.circle(at + Vec2{11, 17}, 4.5f, white.alpha(0.8f));
}

void drawField(Painter& p, const GameLevel& level, float polished) {
    // The rim goes down for the whole field first, so that no slot can be covered by a neighbour's
    // rim.
    for (Index cell : level.field()) drawHexagon(p, GetLocalPosition(cell), EDGE_SIZE + 5, rgb(0x7FDDBE));
    for (Index cell : level.slots)
        drawHexagon(p, GetLocalPosition(cell), EDGE_SIZE - 2, mix(hornDeep, look::sunLight, polished));
    for (Index cell : level.stones) {
        const Vec2 at = GetLocalPosition(cell);
        p.ellipse(at - Vec2{0, 4}, {33, 28}, look::shaded(pebble));
        p.ellipse(at + Vec2{0, 3}, {32, 26}, Paint::radial(at + Vec2{12, 14}, 44, look::lit(pebble), pebble));
        for (Vec2 pit : {Vec2{-12, 4}, {6, -8}, {12, 10}}) p.circle(at + pit, 3.5f, look::shaded(pebble));
    }
}

}  // namespace Tovani::Game::Brain::HP
