/*
 * Draws the schoolyard and the hoop from the palette, the mode and the state of the court.
 * drawYard goes from back to front, so the wall hides the lower halves of the round shapes and the
 * bicycle stands before it. The hoop comes in two parts, board and ring first, net and front rim
 * later, so that falling balls can be drawn between them. knocked and swished drive its tilt and
 * the swing of the net.
 */
#include "games/boring/bb/yard.h"

#include "engine/scene/camera.h"
#include "platform/look/pieces.h"
#include "platform/look/scenery.h"
#include "platform/look/type.h"

namespace Tovani::Game::Boring::BB {

using namespace engine;

namespace {

constexpr float wallTop = 3.3f, wallFoot = -1.95f;

// size is in 1080ths of the yard's width, so 64 means 64 / 1080 of it.
void writeAt(Painter& p, std::string_view text, Vec2 at, float size, Color color, float degrees = 0) {
    p.push(at, degrees, Vec2{1, 1} * (yardWidth / 1080));
    p.text(text, {}, look::round(size, color));
    p.pop();
}

void drawChalkStar(Painter& p, Vec2 at, float radius, float degrees, Color color) {
    Vec2 points[10];
    for (int i = 0; i < 10; ++i) points[i] = at + Vec2{0, i % 2 ? radius / 2 : radius}.rotated(degrees + 36.0f * i);
    p.line(points, 0.04f, color, true);
}

void drawWall(Painter& p, const look::Palette& c) {
    const Rect wall{-3, wallFoot, 6, wallTop - wallFoot};
    p.rect(wall, Paint::vertical(wall, mix(c.field, c.main, 0.3f), mix(c.field, c.main, 0.62f)));
    for (int row = 0; row < 12; ++row)
        for (int column = 0; column < 8; ++column) {
            // Fixed by row and column, so the bricks stay the same from frame to frame: 0 gives a
            // dark one, 1 and 2 light ones, the rest none. Row 1, column 0 gives 7 % 7 = 0.
            const int which = (row * 7 + column * 5 + row * column) % 7;
            if (which > 2) continue;
            const Vec2 at{-3 + 0.9f * column - 0.45f * (row % 2), wallFoot + 0.3f + 0.41f * row};
            p.roundBox({at.x, at.y, 0.83f, 0.34f}, 0.07f, which ? white.alpha(0.12f) : c.deep.alpha(0.07f));
        }
    p.rect({-3, wallTop - 0.2f, 6, 0.2f}, c.deep.alpha(0.14f));
    for (int i = 0; i < 6; ++i)
        look::lipBox(p, {-2.98f + i, wallTop, 0.96f, 0.24f}, 0.08f, white, c.sky, mix(c.field, c.main, 0.5f), 0.07f);
    p.rect({-3, wallFoot, 6, 0.24f}, c.shaded());

    constexpr Vec2 stars[]{{-2.35f, 2.3f}, {2.3f, 2.1f}, {-1.9f, 0.9f}, {2.45f, 0.7f}, {-2.5f, 0.1f}, {1.8f, -0.1f}};
    for (int i = 0; i < 6; ++i)
        drawChalkStar(p, stars[i], 0.34f - 0.035f * i, 23.0f * i, (i % 3 == 1 ? look::sunLight : white).alpha(0.7f));
}

void drawGround(Painter& p, const look::Palette& c, Rect seen) {
    // Reaches from the bottom of the view up to the wall, however tall the screen.
    const Rect ground{-3, seen.y, 6, wallFoot - seen.y};
    p.rect(ground, Paint::vertical(ground, mix(c.main, c.deep, 0.55f), c.deep));
    const Vec2 key[]{{-1.15f, wallFoot - 0.04f}, {-2.15f, -4.35f}, {2.15f, -4.35f}, {1.15f, wallFoot - 0.04f}};
    p.polygon(key, Paint::vertical(ground, mix(c.main, c.deep, 0.15f), c.shaded()));
    p.line(key, 0.06f, c.field);
    p.push({0, -4.35f}, 0, {1, 0.5f});
    p.arc({}, 1.5f, 0.09f, 180, 360, c.field);
    p.pop();
    p.glow({-2.1f, -2.12f}, {1.05f, 0.16f}, look::night.alpha(0.5f));
    p.picture("bicycle", Vec2{-2.1f, -1.38f}, 1.7f);
    p.glow({2.25f, -2.2f}, {0.65f, 0.14f}, look::night.alpha(0.5f));
    p.picture("backpack", Vec2{2.25f, -1.8f}, 0.95f, white, -6);
}

}  // namespace

void drawYard(Painter& p, const look::Palette& c, PlayMode mode) {
    const Rect seen = Camera::main()->visible();
    for (int i = 0; i < 7; ++i) {
        const float x = -3 + i, radius = 0.45f + 0.06f * x * x;
        p.circle({x + 0.04f * look::sway(0.9f, i), wallTop}, radius, mix(c.sky, c.main, i % 2 ? 0.2f : 0.3f));
    }
    if (seen.top() > 6) look::drawCloud(p, {1.4f + 0.2f * look::sway(0.3f), 4.7f}, 1.7f, white.alpha(0.8f));
    drawWall(p, c);
    writeAt(p, modeNames[static_cast<int>(mode)], {0, -0.95f}, 64, white.alpha(0.6f), 3);
    if (mode == PlayMode::Sliding) p.line({-2.85f, 2.3f}, {2.85f, 2.3f}, 0.14f, c.shaded());
    drawGround(p, c, seen);
}

float Hoop::tilt() const { return 5 * knocked.wobble(0.4f, 45); }

Vec2 Hoop::knot(int row, float across) const {
    const float down = row / 4.0f, t = swished.share(0.7f);
    // Fades to nothing at t = 1. Halfway it is -0.5, which makes a clean shot's length 1 - 2.1 *
    // down: below zero at the lowest row, so the net whips up over the rim. After a touched shot
    // that row only shortens to 0.75.
    const float pull = std::sin(t * 3 * pi) * (1 - t);  // down with the ball, then up, then to rest
    const float length = 1 + (pull > 0 ? 0.5f : clean ? 4.2f : 0.5f) * pull * down;
    const float width = mix(0.95f, 0.52f, std::sin(down * pi / 2));
    // The last term hangs the knots from the curved front of the rim. max keeps a negative number
    // from the root when rounding takes across just past 1.
    return {across * hoopRadius * width + 0.03f * down * look::sway(2.2f),
            -down * 0.95f * length - 0.13f * std::sqrt(std::max(0.0f, 1 - across * across))};
}

void Hoop::drawBack(Painter& p, const look::Palette& c, const Court& court) const {
    const Rect board{-1.3f, -0.22f, 2.6f, 1.85f};
    const Color wood = mix(c.pop, look::sand, 0.35f);
    p.push(court.basket.at);
    p.roundBox({board.x - 0.12f, board.y - 0.26f, board.w, board.h}, 0.34f, c.deep.alpha(0.2f));
    look::lipBox(p, board, 0.32f, look::lit(wood), wood, look::shaded(look::sunLip), 0.11f);
    p.roundBox(board.grown(-0.14f), 0.21f, Paint::vertical(board, white, look::paper));
    const Vec2 square[]{{-0.52f, 0.1f}, {-0.52f, 0.85f}, {0.52f, 0.85f}, {0.52f, 0.1f}};
    p.line(square, 0.09f, mix(c.main, c.pop, swished.left(0.6f)), true);
    // The same spot shows the clock or five lamps, one for each clean shot in a row: combo 3
    // lights two.
    if (court.Mode == PlayMode::TimeChallenge)
        writeAt(p, clockText(court.timeLeft), {0, 1.19f}, 76, court.timeLeft < 5 ? look::berry : c.deep);
    else
        for (int i = 0, lit = std::min(court.combo - 1, 5); i < 5; ++i)
            p.circle({0.32f * (i - 2), 1.19f}, 0.1f, i < lit ? c.pop : look::line);
    p.push({}, tilt(), {1, 0.22f});
    p.ring({}, hoopRadius, 0.2f, look::shaded(look::berry));
    p.pop();
    p.pop();
}

void Hoop::drawFront(Painter& p, const look::Palette& c, Vec2 at) const {
    p.push(at, tilt());
    for (int strand = 0; strand < 5; ++strand)
        for (int side = 0; side < 2; ++side) {
            Vec2 way[5];
            // Odd rows bring both sides to one point and even rows part them, which makes the
            // mesh: the first strand runs -1, -0.8, -1 and -0.6, -0.8, -0.6.
            for (int row = 0; row < 5; ++row) way[row] = knot(row, -1 + 0.4f * (strand + (row % 2 ? 0.5f : side)));
            p.line(way, 0.042f, way[4].y > 0 ? c.pop : white);  // white would be lost on the board
        }
    Vec2 rim[13];
    // Steps of 15 degrees from the left through below to the right, pressed flat: the front half
    // of the ring, drawn last to cover the top of the net.
    for (int i = 0; i < 13; ++i) rim[i] = Vec2{-hoopRadius, 0}.rotated(15.0f * i) * Vec2{1, 0.22f};
    p.line(rim, 0.14f, Paint::linear({hoopRadius, 0}, look::lit(look::berry), {-0.2f, 0}, look::berry));
    p.pop();
}

}  // namespace Tovani::Game::Boring::BB
