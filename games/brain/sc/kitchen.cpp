/*
 * Paints the scenery and the clocks, with y growing upwards. Nothing is kept between calls:
 * pictures follow from the arguments, the stage and the running time. The scenes call drawKitchen
 * first and drawCounter over its foot, and both take the edge from counterTop so that they meet;
 * the level list uses the plain drawWall. A clock is painted by drawClock, which takes its body
 * colour from colorOf and leaves the dial to drawFace.
 */
#include "games/brain/sc/kitchen.h"

#include "engine/scene/stage.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::SC {

using namespace engine;

namespace {

// A tenth of the height, but at least 180 above the bottom inset: a screen of 1920 without an
// inset gives 192, with an inset of 50 it gives 230.
float counterTop(Rect screen) { return screen.y + std::max(screen.h / 10, stage().bottomInset + 180); }

constexpr Color paints[wallColors] = {rgb(0x139488), rgb(0xB92F66), rgb(0x2A7F9E), rgb(0xC65A44)};

void drawTiles(Painter& p, Rect box, Color glaze, Color grout) {
    // The grout is laid under everything and shows through the gaps of 6 that tiles of 129 by 66
    // leave on a grid of 135 by 72. Odd rows shift left by half a tile. The lowest row may reach
    // below the box, so what lies there has to be painted afterwards.
    p.rect(box, grout);
    for (int row = 0; box.top() - 72 * row > box.y; ++row)
        for (int i = 0; i < 9; ++i)
            p.roundBox({box.x + 135 * i - 67 * (row % 2), box.top() - 72 * row - 70, 129, 66}, 12,
                       mix(glaze, white, look::scatter(i + 9 * row, 0.12f)));
}

// All that hangs there takes on the wall's colour, so that the clocks stand out.
void drawFurnishings(Painter& p, Color wall) {
    p.polygon({{-200, -20}, {210, -20}, {20, -760}, {-620, -760}},
              Paint::linear({0, -20}, look::paper.alpha(0.26f), {0, -760}, look::paper.alpha(0.04f)));
    p.picture("window", Vec2{0, 260}, 660, mix(white, look::lit(wall), 0.14f));
    // Tints the pictures up to popTint; without that call the tint would spill over to whatever is
    // drawn next.
    p.pushTint(mix(white, wall, 0.24f));
    for (float side : {-1.0f, 1.0f}) {
        p.picture(side < 0 ? "shelf-jars" : "shelf-cups", Vec2{side * 432, 410}, 200);
        p.picture(side < 0 ? "shelf-cups" : "shelf-jars", Vec2{side * 432, 110}, 200);
    }
    p.picture("utensils", Vec2{300, -250}, 220);
    p.picture("shelf-jars", Vec2{-300, -240}, 230);
    p.popTint();
}

void drawStove(Painter& p, Vec2 at) {
    for (int i = 0; i < 5; ++i) {
        // Five puffs, a fifth of a cycle apart, each rising for 1 / 0.3 = 3.3 s. Their opacity
        // follows a half sine and is 0 at both ends, which hides the jump back to the pot.
        const float risen = look::wrapped(0.3f * Time::now + 0.2f * i, 1);
        p.circle(at + Vec2{26 * look::sway(1.4f, i), 150 + 190 * risen}, 20 + 34 * risen,
                 white.alpha(0.55f * std::sin(risen * pi)));
    }
    p.picture("stew-pot", at + Vec2{0, 78}, 156, white, 1.2f * look::sway(14));
}

void drawFace(Painter& p, const ClockController& clock, const look::Palette& palette) {
    // A special clock shows its emblem only while it waits; once it shoots it needs a hand like
    // any other.
    if (clock.clockType != ClockType::NORMAL && !clock.isShootingClock) {
        // Listed in the order of ClockType without NORMAL, hence the - 1. FILL_GRID is drawn as
        // nine dots below, but its place in the list must stay or the later emblems would shift.
        constexpr const char* emblems[] = {"bullseye", "alarm-clock", "high-voltage", "turtle", "brick"};
        if (clock.clockType != ClockType::FILL_GRID)
            return p.picture(emblems[static_cast<int>(clock.clockType) - 1], {}, 108);
        for (int i = 0; i < 9; ++i) p.circle({36.0f * (i % 3 - 1), 36.0f * (i / 3 - 1)}, 14, palette.main);
        return;
    }
    const bool awake = clock.isShootingClock;
    // The shooting clock gets twelve marks, a waiting one the four quarters; quarters are the
    // larger dots.
    for (int i = 0; i < 12; i += awake ? 1 : 3)
        p.circle(Vec2{0, 63}.rotated(30.0f * i), i % 3 ? 3 : 5, awake ? white.alpha(0.7f) : palette.field);
    p.push({}, clock.angle);
    if (awake) {
        const Vec2 tip[]{{0, 112}, {-22, 70}, {22, 70}};
        p.line({0, -16}, {0, 76}, 19, white);
        p.fill(Path::rounded(tip, 9), look::sunLight);
    } else {
        p.line({0, -8}, {0, 54}, 13, palette.shaded());
    }
    p.pop();
    p.circle({}, awake ? 17 : 12, awake ? look::sun : palette.shaded());
}

}  // namespace

// The order of the tests matters: a special clock that shoots looks like any shooter, and the
// three colours are left to waiting normal clocks.
Color colorOf(const ClockController& clock, const look::Palette& palette) {
    if (clock.isShootingClock) return palette.deep;
    if (clock.clockType != ClockType::NORMAL) return look::sun;
    const Color colors[] = {mix(palette.main, white, 0.12f), mix(palette.pop, white, 0.2f),
                            mix(palette.main, look::sun, 0.45f)};
    return colors[clock.color % 3];
}

// Indexed by ClockType, so a new type needs its words at the same position. NORMAL has none, and
// show doesn't ask for it.
const char* effectOf(ClockType type) {
    constexpr const char* words[] = {"", "大子弹", "满墙闹钟", "加速", "减速", "反弹墙"};
    return words[static_cast<int>(type)];
}

void drawWall(Painter& p, Rect screen, const look::Palette& palette, int color) {
    drawTiles(p, screen, mix(palette.sky, paints[color], 0.16f), palette.sky);
}

// Striped paper over a band of tiles, under an awning; on tall screens a shelf above it.
void drawKitchen(Painter& p, Rect screen, const look::Palette& palette, int color) {
    constexpr float dado = -420;
    const Color wall = paints[color];
    const float top = walls.top() * unit, y = counterTop(screen);
    const Rect ceiling{screen.x, top, screen.w, screen.top() - top};
    p.rect(ceiling, Paint::vertical(ceiling, palette.sky, palette.field));
    for (int i = 0; i < 18; ++i) {
        // One unit wider than its share, so that rounding leaves no seam between neighbours.
        const Rect stripe{screen.x + screen.w / 18 * i, dado, screen.w / 18 + 1, top - dado};
        const Color paper = mix(wall, white, i % 2 ? 0.07f : 0);
        p.rect(stripe, Paint::vertical(stripe, mix(paper, look::night, 0.35f), paper));
    }
    drawTiles(p, {screen.x, y, screen.w, dado - y}, mix(wall, look::paper, 0.62f), mix(wall, look::paper, 0.36f));
    p.rect({screen.x, dado - 8, screen.w, 22}, look::paper);
    drawFurnishings(p, wall);
    for (int i = 0; i < 12; ++i) {
        const Rect flap{screen.x + 90.0f * i, top - 44, 90, 52};
        // The shadow lies 10 lower and is painted before its flap, so just the lower rim stays
        // visible.
        p.roundBox({flap.x, flap.y - 10, flap.w, flap.h}, {0, 0, 42, 42}, look::night.alpha(0.25f));
        p.roundBox(flap, {0, 0, 42, 42}, i % 2 ? white : palette.lit());
    }
    p.rect({screen.x, top, screen.w, 16}, mix(palette.lit(), white, 0.5f));  // a line of the HUD may lie over it
    if (screen.h > 2200) {
        // Raised inside the call, which sets the five things 210 apart from -420 to 420.
        int i = 0;
        for (const char* thing : {"potted-plant", "honey-pot", "jar", "teacup-without-handle", "canned-food"})
            p.picture(thing, {-420 + 210.0f * i++, top + 68}, 116);
    }
    drawStove(p, {-390, y});
    p.picture("teapot", {-160, y + 58}, 140);
    p.picture("shortcake", {20, y + 44}, 104);
    p.picture("strawberry", {140, y + 30}, 66);
}

void drawCounter(Painter& p, Rect screen, const look::Palette& palette) {
    const float y = counterTop(screen);
    const Rect front{screen.x, screen.y, screen.w, y - screen.y};
    p.rect(front, Paint::vertical(front, mix(palette.main, palette.deep, 0.25f), palette.shaded()));
    for (int i = 0; i < 4; ++i)
        p.roundBox({screen.x + 14 + 267.0f * i, screen.y - 30, 251, front.h - 18}, 22, palette.deep.alpha(0.3f));
    p.rect({screen.x, y - 32, screen.w, 12}, look::sand);
    p.rect({screen.x, y - 22, screen.w, 26}, look::paper);
}

void drawWalls(Painter& p, const look::Palette& palette) {
    // Grown by 10 so that the frame runs outside the line where bullets turn back. The broad dark
    // stroke goes first and the narrow light one over it.
    const Rect box = Rect{walls.x * unit, walls.y * unit, walls.w * unit, walls.h * unit}.grown(10);
    const Vec2 corners[]{{box.x, box.y}, {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}};
    p.line(corners, 30, look::shaded(palette.pop), true);
    p.line(corners, 16, look::lit(palette.pop), true);
}

void drawClock(Painter& p, const ClockController& clock, float size, const look::Palette& palette) {
    // The clock is drawn on a dial of radius 100 and scaled to its real radius; size is the extra
    // factor by which callers shrink it, and a clock that has almost vanished is skipped.
    const float scale = clock.radius() * unit * size / 100;
    if (scale < 0.02f) return;
    const Color body = colorOf(clock, palette);
    // The bells shake for half a second after a hit and fade evenly: at 0.25 s the swing is half
    // as wide, from 0.5 s on it is 0.
    const float ringing = std::max(0.0f, 1 - clock.sinceHit / 0.5f) * std::sin(clock.sinceHit * 60);
    p.push(clock.position * unit, 0, {scale, scale});
    if (clock.isShootingClock) p.glow({}, {190, 190}, look::sunLight.alpha(0.9f));
    p.circle({-12, -18}, 106, look::night.alpha(0.4f));
    for (float side : {-1.0f, 1.0f}) {
        p.line({side * 50, -76}, {side * 64, -98}, 18, clock.isShootingClock ? look::sun : body);
        p.push({}, side * 36 + 12 * ringing);
        p.roundBox({-32, 88, 64, 34}, {30, 30, 4, 4}, clock.isShootingClock ? look::sun : look::lit(body));
        p.pop();
    }
    // From here on each circle covers part of the one before, from the dark rim to the dial, so
    // the order can't be changed.
    p.circle({0, -6}, 100, look::shaded(body));
    p.circle({}, 100, Paint::radial({36, 52}, 170, look::lit(body), body));
    if (clock.isShootingClock) p.circle({}, 100, look::sun), p.circle({}, 86, white);
    p.circle({}, 76, clock.isShootingClock ? palette.deep : look::paper);
    drawFace(p, clock, palette);
    p.pop();
}

}  // namespace Tovani::Game::Brain::SC
