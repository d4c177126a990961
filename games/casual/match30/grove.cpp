/*
 * Draws the scene for the game from simple shapes and pictures: bamboo stems, mounds, drifting
 * lights, a tray, the coloured balls and a hanging lantern. Nothing is stored between calls; a
 * stem or lantern differs from its neighbour only through the index it is given. Within each
 * function the order of the calls is the depth, with later shapes covering earlier ones.
 */
#include "games/casual/match30/grove.h"

#include "platform/kit/scenery/motes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::match30 {

using namespace engine;

namespace {

constexpr Color lanternLight = rgb(0xFFB341);

// The joints are 5.5 widths apart, so 154 for a stem of 28. Leaves grow where count plus index is
// even, and stems right of the middle mirror them, 18 degrees becoming 162, so that they point
// inwards.
void drawBamboo(Painter& p, Rect screen, float x, float width, Color color, int index) {
    const float joint = width * 5.5f;
    int count = 0;
    for (float y = screen.y - look::scatter(index, joint); y < screen.top(); y += joint, ++count) {
        p.rect({x - width / 2, y, width, joint - 5}, color);
        p.roundBox({x - width * 0.6f, y - 6, width * 1.2f, 12}, 6, mix(color, rgb(0xA4D458), 0.18f));
        if ((count + index) % 2) continue;
        for (float angle : {18.0f, -14.0f}) {
            p.push({x, y}, (x > 0 ? 180 - angle : angle) + 4 * look::sway(0.8f, index + count));
            p.ellipse({width * 1.8f, 0}, {width * 1.4f, width * 0.26f}, color);
            p.pop();
        }
    }
}

}  // namespace

// Colours start at 1, hence the minus one; the list must keep the order of the enum.
Color colorOf(pentominoColor color) {
    constexpr Color colorList[]{rgb(0xFFB341), rgb(0xFFFBF2), rgb(0xFF7FA3), rgb(0x8FD14F), rgb(0x8C9BFF)};
    return colorList[static_cast<int>(color) - 1];
}

void drawRiceBall(Painter& p, Vec2 at, pentominoColor color, float size) {
    constexpr const char* pictures[]{"ball-pumpkin", "ball-rice", "ball-blossom", "ball-mugwort", "ball-taro"};
    p.picture(pictures[static_cast<int>(color) - 1], at, size);
}

void drawLacquer(Painter& p, Rect tray, float rim) {
    look::lipBox(p, tray, 48, rgb(0xDB5244), rgb(0xB8343C), rgb(0x741F35), 14);
    // The radius shrinks by the rim too, which keeps both corners concentric.
    p.roundBox(tray.grown(-rim), 48 - rim, rgb(0x2C1526));
}

void drawGrove(Painter& p, Rect screen, const look::Palette& palette) {
    int index = 0;
    for (float x : {-370.0f, -250.0f, 270.0f, 385.0f})
        drawBamboo(p, screen, x, 28, mix(palette.sky, palette.field, 0.42f), ++index);
    for (float x : {-512.0f, 516.0f}) drawBamboo(p, screen, x, 50, mix(palette.field, palette.main, 0.16f), ++index);
    p.ellipse({-260, screen.y}, {560, 190}, mix(palette.sky, palette.deep, 0.2f));
    p.ellipse({340, screen.y}, {520, 140}, mix(palette.sky, palette.deep, 0.6f));
    for (int i = 0; i < 22; ++i) {
        const Vec2 at = hovering(i, screen, 26);
        const float shine = 0.5f + 0.5f * look::sway(1.7f, i);
        p.glow(at, {24, 24}, lanternLight.alpha(0.5f * shine));
        p.circle(at, 4, look::sunLight.alpha(shine));
    }
}

void drawLantern(Painter& p, Vec2 at, float cord, int index, float flare) {
    // The origin is the cord's upper end, so everything below swings about it. Dividing by the
    // cord gives long cords smaller angles, 2 degrees per unit of sway at 250 and 1 at 500. The
    // cord must not be 0.
    p.push(at + Vec2{0, cord}, look::sway(1.1f, index) * 500 / cord);
    p.line({}, {0, -cord}, 4, rgb(0x2E8464));
    p.glow({0, -cord}, Vec2{190, 190} * (1 + 0.4f * flare), lanternLight.alpha(0.4f + 0.4f * flare));
    p.picture("red-paper-lantern", Vec2{0, -cord}, 136);
    p.pop();
}

}  // namespace Tovani::Game::Casual::match30
