#include "games/brain/sc/kitchen.h"

#include "engine/scene/stage.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::SC {

using namespace engine;

namespace {

float counterTop(Rect screen) { return screen.y + std::max(screen.h / 10, stage().bottomInset + 180); }

void drawFace(Painter& p, const ClockController& clock, const look::Palette& palette) {
    if (clock.clockType != ClockType::NORMAL && !clock.isShootingClock) {
        constexpr const char* emblems[] = {"bullseye", "alarm-clock", "high-voltage", "turtle", "brick"};
        if (clock.clockType != ClockType::FILL_GRID)
            return p.picture(emblems[static_cast<int>(clock.clockType) - 1], {}, 108);
        for (int i = 0; i < 9; ++i) p.circle({36.0f * (i % 3 - 1), 36.0f * (i / 3 - 1)}, 14, palette.main);
        return;
    }
    const bool awake = clock.isShootingClock;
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

Color colorOf(const ClockController& clock, const look::Palette& palette) {
    if (clock.isShootingClock) return palette.deep;
    if (clock.clockType != ClockType::NORMAL) return look::sun;
    const Color colors[] = {palette.main, palette.pop, mix(palette.main, look::sun, 0.35f)};
    return colors[clock.color % 3];
}

const char* effectOf(ClockType type) {
    constexpr const char* words[] = {"", "大子弹", "满墙闹钟", "加速", "减速", "反弹墙"};
    return words[static_cast<int>(type)];
}

void drawWall(Painter& p, Rect screen, const look::Palette& palette, int color) {
    const Color colors[wallColors] = {palette.field, mix(palette.sky, palette.pop, 0.26f),
                                      mix(palette.sky, look::sun, 0.3f), mix(palette.field, look::sand, 0.5f)};
    const Color wall = colors[color], grout = white.alpha(0.4f);
    p.rect(screen, Paint::vertical(screen, mix(wall, white, 0.6f), wall));
    const float top = walls.top() * unit;
    for (int row = 0; top - 135 * row > screen.y; ++row) {
        const float y = top - 135.0f * row;
        p.rect({screen.x, y - 3, screen.w, 6}, grout);
        for (float x = screen.x + 135 * (row % 2); x < screen.right(); x += 270)
            p.rect({x - 3, y - 132, 6, 129}, grout);
    }
}

// An awning over the tiles, and on tall screens a shelf above it.
void drawKitchen(Painter& p, Rect screen, const look::Palette& palette, int color) {
    drawWall(p, screen, palette, color);
    const float top = walls.top() * unit;
    for (int i = 0; i < 12; ++i) {
        const Rect flap{screen.x + 90.0f * i, top - 44, 90, 52};
        p.roundBox({flap.x, flap.y - 10, flap.w, flap.h}, {0, 0, 42, 42}, palette.deep.alpha(0.08f));
        p.roundBox(flap, {0, 0, 42, 42}, i % 2 ? white : palette.lit());
    }
    p.rect({screen.x, top, screen.w, 16}, palette.main);
    if (screen.h > 2200) {
        int i = 0;
        for (const char* thing : {"potted-plant", "honey-pot", "jar", "teacup-without-handle", "canned-food"})
            p.picture(thing, {-420 + 210.0f * i++, top + 68}, 116);
    }
    const float y = counterTop(screen);
    p.picture("teapot", {-440, y + 44}, 116);
    p.picture("shortcake", {-310, y + 34}, 84);
    p.picture("strawberry", {215, y + 30}, 70);
}

void drawCounter(Painter& p, Rect screen, const look::Palette& palette) {
    const float y = counterTop(screen);
    const Rect front{screen.x, screen.y, screen.w, y - screen.y};
    p.rect(front, Paint::vertical(front, mix(palette.main, palette.deep, 0.25f), palette.shaded()));
    p.rect({screen.x, y - 32, screen.w, 12}, look::sand);
    p.rect({screen.x, y - 22, screen.w, 26}, look::paper);
}

void drawWalls(Painter& p, const look::Palette& palette) {
    const Rect box = Rect{walls.x * unit, walls.y * unit, walls.w * unit, walls.h * unit}.grown(10);
    const Vec2 corners[]{{box.x, box.y}, {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}};
    p.line(corners, 30, look::shaded(palette.pop), true);
    p.line(corners, 16, look::lit(palette.pop), true);
}

void drawClock(Painter& p, const ClockController& clock, float size, const look::Palette& palette) {
    const float scale = clock.radius() * unit * size / 100;
    if (scale < 0.02f) return;
    const Color body = colorOf(clock, palette);
    const float ringing = std::max(0.0f, 1 - clock.sinceHit / 0.5f) * std::sin(clock.sinceHit * 60);
    p.push(clock.position * unit, 0, {scale, scale});
    if (clock.isShootingClock) p.glow({}, {190, 190}, look::sunLight.alpha(0.9f));
    p.circle({-8, -16}, 102, palette.deep.alpha(0.12f));
    for (float side : {-1.0f, 1.0f}) {
        p.line({side * 50, -76}, {side * 64, -98}, 18, look::shaded(body));
        p.push({}, side * 36 + 12 * ringing);
        p.roundBox({-32, 88, 64, 34}, {30, 30, 4, 4}, clock.isShootingClock ? look::sun : look::lit(body));
        p.pop();
    }
    p.circle({0, -6}, 100, look::shaded(body));
    p.circle({}, 100, Paint::radial({36, 52}, 170, look::lit(body), body));
    if (clock.isShootingClock) p.circle({}, 84, white);
    p.circle({}, 76, clock.isShootingClock ? palette.deep : look::paper);
    drawFace(p, clock, palette);
    p.pop();
}

}  // namespace Tovani::Game::Brain::SC
