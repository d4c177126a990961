/*
 * Paints pieces, power-ups, tray and shop from their arguments alone, keeping no state between
 * calls. Shapes are laid down from back to front, so the order of calls within a function decides
 * what covers what. drawPiece() and drawIcing() push a transform and must pop it again, and their
 * measures are those at scale 1; drawPowerup() and drawHollow() multiply by the scale themselves.
 */
#include "games/eliminate/merge/bakery.h"

#include "platform/kit/scenery/bunting.h"
#include "platform/kit/scenery/stripes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::MG {

using namespace engine;

namespace {

constexpr Color tin = rgb(0x9A5F26), tinDark = rgb(0x66400A), icingPink = rgb(0xFFC4D6);

}  // namespace

Color colorOf(PieceValue value) {
    constexpr Color colors[levels]{rgb(0xFFF3D6), rgb(0x58B8F0), rgb(0xFF8FB0), rgb(0x4CC58E),
                                   rgb(0x9468F0), rgb(0xF2543F), rgb(0x3A46C8)};
    return colors[indexOf(value)];
}

// Listed in the order of PieceValue, like the colours above. A new level needs an entry in both: a
// name left out would be a null pointer.
const char* pastryOf(PieceValue value) {
    constexpr const char* pastries[levels]{"cookie",    "croissant", "doughnut",    "custard",
                                           "shortcake", "moon-cake", "wedding-cake"};
    return pastries[indexOf(value)];
}

void drawPiece(Painter& p, Vec2 at, PieceValue value, float scale) {
    const Color c = colorOf(value), lip = value == PieceValue::levelOne ? rgb(0xE2BE86) : look::shaded(c);
    p.push(at, 0, {scale, scale});
    look::lipBox(p, Rect::centred({0, 6}, {172, 160}), 36, look::lit(c), c, lip, 13);
    p.picture(pastryOf(value), Vec2{4, 4}, value == PieceValue::levelSeven ? 146 : 126);
    // Small pieces go without the number badge. It counts from 1, so levelThree, whose index is 2,
    // shows 3.
    if (scale > 0.6f) {
        p.circle({-58, 58}, 24, look::white.alpha(0.92f));
        p.text(std::to_string(indexOf(value) + 1), {-58, 58}, look::round(38));
    }
    p.pop();
}

void drawPowerup(Painter& p, Vec2 at, PowerupType type, float scale) {
    if (type == PowerupType::Bomb) return p.picture("bomb", at, 140 * scale);
    // ClearRowAndColumn passes both tests and gets two crossed pins; the one turned by 90 degrees
    // stands for the column.
    if (type != PowerupType::ClearRow) p.picture("rolling-pin", at, 170 * scale, white, 90);
    if (type != PowerupType::ClearColumn) p.picture("rolling-pin", at, 170 * scale);
}

void drawIcing(Painter& p, Vec2 at, int index, float scale) {
    const Color c = index % 2 ? icingPink : look::white;
    p.push(at, look::scatter(index, 360), {scale, scale});
    p.circle({}, 70, c);
    for (int i = 0; i < 6; ++i) {
        const Vec2 way = Vec2{1, 0}.rotated(60 * static_cast<float>(i));
        p.circle(way * (56 + look::scatter(index + i, 22)), 20 + look::scatter(index + i, 14, 1), c);
    }
    for (int i = 0; i < 6; ++i) {
        const Vec2 sprinkle = look::scatter(index + i, Rect::centred({}, {100, 100}));
        // Sprinkles borrow the colours of levelTwo to levelSix; the sixth, i = 5, wraps round to
        // levelTwo again.
        p.line(sprinkle, sprinkle + Vec2{16, 0}.rotated(70 * static_cast<float>(i)), 9,
               colorOf(static_cast<PieceValue>(1 + i % 5)));
    }
    p.pop();
}

void drawTray(Painter& p, Rect tray) {
    // The handles are centred on the tray's sides and painted first, so the tray covers their
    // inner halves and 32 units stick out.
    for (float side : {-1.0f, 1.0f})
        p.roundBox(Rect::centred(tray.centre() + Vec2{side * tray.w / 2, 0}, {64, 300}), 30, mix(tin, tinDark, 0.5f));
    look::lipBox(p, tray, 56, rgb(0xB97834), tin, tinDark, 16);
}

void drawHollow(Painter& p, Vec2 at, float scale) {
    p.roundBox(Rect::centred(at, Vec2{170, 170} * scale), 36 * scale, mix(tin, tinDark, 0.5f));
}

void drawDoily(Painter& p, Vec2 at, float radius) {
    p.circle(at + Vec2{0, -8}, radius + 12, tinDark.alpha(0.12f));
    // Twenty scallops, 18 degrees apart, close the circle. For a radius of 100 their centres lie
    // at 84 and they reach 113; the disc of radius 90 then fills the middle.
    for (int i = 0; i < 20; ++i)
        p.circle(at + Vec2{radius - 16, 0}.rotated(18 * static_cast<float>(i)), 29, look::white);
    p.circle(at, radius - 10, look::white);
    p.ring(at, radius - 22, 5, icingPink);
}

void drawBakery(Painter& p, Rect tray, float ceiling, const look::Palette& palette) {
    // The wall meets the counter 150 below the tray's top, so the tray stands in front of the
    // seam.
    const float edge = tray.top() - 150, wall = ceiling - edge;
    drawStripes(p, {-540, edge, 1080, wall}, 90, 180, look::white.alpha(0.3f));
    // Bunting hangs 330 above the tray and only where more than 270 remains over it, that is, with
    // the ceiling over 600 above the tray's top.
    if (const float y = tray.top() + 330; ceiling - y > 270)
        drawBunting(p, {-550, y}, {550, y}, {.cord{5, palette.main, 46}, .flags = 11, .drop = 72},
                    {icingPink, look::white, mix(palette.pop, look::white, 0.55f), look::sunLight});
    const Rect counter{-540, edge - 2000, 1080, 2000};
    p.rect(counter, Paint::linear({0, edge}, rgb(0xF7CF86), {0, edge - 1400}, rgb(0xF0B465)));
    p.rect({-540, edge - 18, 1080, 18}, rgb(0xFFE7B0));
    // A checked cloth hangs out from under the tray.
    const Rect cloth{-540, tray.y - 900, 1080, 980};
    // The cloth's upper end lies 80 above the tray's lower edge, so no gap shows once the tray is
    // painted over it.
    p.rect(cloth, rgb(0xFFF1C2));
    drawChecks(p, cloth, 80, 160, palette.main.alpha(0.2f));
}

}  // namespace Tovani::Game::Eliminate::MG
