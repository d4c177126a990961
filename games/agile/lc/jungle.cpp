#include "games/agile/lc/jungle.h"

#include "engine/core/time.h"
#include "platform/kit/strip.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::LC {

using namespace engine;
using look::scatter;

namespace {

constexpr Color bark = rgb(0xB87545), barkShade = rgb(0x8A5236);

// A palm leaf that bends down towards its tip; a negative length points it to the left.
void drawFrond(Painter& p, Vec2 root, float degrees, float length, Color color) {
    static constexpr Vec2 upper[]{{0, 0},         {0.12f, 0.13f}, {0.3f, 0.23f},  {0.5f, 0.26f}, {0.7f, 0.21f},
                                  {0.87f, 0.09f}, {1, -0.1f},     {0.75f, 0.03f}, {0.5f, 0.09f}, {0.25f, 0.07f}};
    static constexpr Vec2 lower[]{{0, 0},        {0.25f, 0.09f},  {0.5f, 0.11f},   {0.75f, 0.05f},
                                  {1, -0.1f},    {0.78f, -0.11f}, {0.73f, -0.03f}, {0.68f, -0.11f},
                                  {0.5f, -0.1f}, {0.46f, 0},      {0.4f, -0.09f},  {0.2f, -0.06f}};
    p.push(root, length < 0 ? -degrees : degrees, {length, std::fabs(length)});
    p.polygon(lower, color);
    p.polygon(upper, mix(color, look::lit(color), 0.6f));
    p.pop();
}

void drawCrown(Painter& p, Vec2 at, float size, Color color, int index) {
    for (float side : {-1.0f, 1.0f})
        for (float degrees : {-25.0f, 15.0f, 55.0f})
            drawFrond(p, at, degrees + 3 * look::sway(1.1f, index), side * size, color);
}

void drawSaw(Painter& p, const Saw& saw, const look::Palette& palette) {
    if (saw.speed > 0) p.line({-halfWidth, saw.at.y}, {halfWidth, saw.at.y}, 0.06f, palette.deep.alpha(0.35f));
    if (saw.withPortal)
        for (float x : {0.3f - halfWidth, halfWidth - 0.3f}) {
            p.ellipse({x, saw.at.y}, {0.17f, 0.52f}, look::valueColor(7));
            p.ellipse({x, saw.at.y}, {0.09f, 0.4f + 0.03f * look::sway(6)}, look::ink);
        }
    Vec2 teeth[24];
    const float turn = static_cast<float>(std::fmod(Time::now * 320, 360)) * -saw.direction;
    for (int i = 0; i < 24; ++i)
        teeth[i] = saw.at + Vec2{saw.radius * (i % 2 ? 1.1f : 0.8f), 0}.rotated(
                                turn + static_cast<float>(i / 2 * 30 + i % 2 * 22));
    p.polygon(teeth, look::ink);
    p.circle(saw.at, saw.radius * 0.66f,
             Paint::radial(saw.at + Vec2{0.3f, 0.4f} * saw.radius, saw.radius, palette.pop, look::berry));
    p.circle(saw.at, saw.radius * 0.2f, look::paper);
}

}  // namespace

void drawJungle(Painter& p, Rect seen, const look::Palette& palette) {
    const float risen = seen.centre().y, unit = seen.w / 1080;
    p.push(seen.centre(), 0, {unit, unit});
    const Rect screen = Rect::centred({}, seen.size() / unit);
    look::drawSky(p, screen, {.light = {290, 480}, .reach = 420, .sun = 84},
                  {{{-250, 420}, 330, 0.6f}, {{260, 110}, 250}});
    p.pop();
    for (float depth : {0.25f, 0.5f}) {
        const float shift = risen * (1 - depth);
        const Color color = mix(palette.sky, palette.main, depth * 0.85f);
        eachRepeat(seen.y - shift - 2, seen.top() - shift + 3, 4.4f - depth, [&](int n, float y) {
            const float side = (n % 2 == 0) == (depth < 0.3f) ? 1 : -1;
            const Vec2 top{side * (0.7f + 2.2f * depth + scatter(n + 40, 0.6f)), y + shift};
            Vec2 stem[7];
            for (int i = 0; i < 7; ++i) {
                const float t = static_cast<float>(i) / 6;
                stem[i] = top + Vec2{side * 2 * t * t, -4 * t};
            }
            p.line(stem, 0.08f + 0.2f * depth, color);
            drawCrown(p, top, 0.6f + 1.2f * depth, color, n);
        });
    }
    if (seen.y > floorY + 2) return;
    for (int i = 0; i < 4; ++i)
        drawCrown(p, {-2.4f + 1.6f * static_cast<float>(i), floorY}, 0.6f + 0.35f * static_cast<float>(i % 3 == 0),
                  mix(palette.field, palette.main, 0.7f), i);
    const Rect ground{seen.x - 1, floorY - 4, seen.w + 2, 4};
    p.rect(ground, Paint::vertical(ground, palette.shaded(), palette.deep));
    for (int i = 0; i < 10; ++i)
        p.circle({seen.x + 0.64f * static_cast<float>(i), floorY - 0.38f}, 0.36f, palette.main);
    p.rect({ground.x, floorY - 0.35f, ground.w, 0.35f}, palette.main);
    for (int i = 0; i < 5; ++i)
        look::drawFlower(p, {-2.2f + 1.1f * static_cast<float>(i), floorY - 1.6f + scatter(i, 0.5f)}, 0.5f,
                         i % 2 ? palette.pop : look::paper, palette.main);
}

void drawRow(Painter& p, const Row& row, float dip, const look::Palette& palette) {
    p.push(row.platform - Vec2{0, dip});
    for (float side : {-1.0f, 1.0f})
        for (float degrees : {-42.0f, -12.0f})
            drawFrond(p, {0, -0.25f}, degrees - 90 * dip + 2 * look::sway(1.7f), side * (1.1f + degrees / 150),
                      degrees < -20 ? palette.shaded() : mix(palette.main, palette.deep, 0.15f));
    for (float x : {-0.13f, 0.13f})
        p.circle({x, -0.4f}, 0.15f, Paint::radial({x + 0.05f, -0.35f}, 0.2f, bark, barkShade));
    p.roundBox({-deckHalf, -0.32f, 2 * deckHalf, 0.3f}, 0.12f, barkShade);
    for (int i = 0; i < 6; ++i) {
        const Rect plank{deckHalf * (static_cast<float>(i) / 3 - 1) + 0.008f, -0.24f, deckHalf / 3 - 0.016f, 0.24f};
        p.roundBox(plank, 0.08f,
                   row.used ? Paint::vertical(plank, look::sunLight, look::sunLip)
                            : Paint::vertical(plank, look::lit(bark), bark));
    }
    p.pop();
    if (row.saw) drawSaw(p, *row.saw, palette);
}

void drawTrunks(Painter& p, Rect seen, const look::Palette& palette) {
    for (float side : {-1.0f, 1.0f})
        eachRepeat(seen.y - 0.5f, seen.top() + 0.5f, 0.7f, [&](int n, float y) {
            p.roundBox(Rect::centred({side * (wallX + 0.2f), y}, {0.44f, 0.76f}), 0.1f,
                       n % 2 ? bark : mix(bark, barkShade, 0.5f));
            if ((n + (side > 0 ? 0 : 3)) % 7 == 0)
                drawFrond(p, {side * halfWidth, y}, 35 + 5 * look::sway(1.5f, n), -side * 0.6f, palette.main);
        });
}

void drawLava(Painter& p, Rect seen, float level, const look::Palette& palette) {
    const Rect pool{seen.x - 0.3f, seen.y - 0.3f, seen.w + 0.6f, level - seen.y + 0.3f};
    const Rect heat{pool.x, level - 0.1f, pool.w, 0.9f};
    p.rect(heat, Paint::vertical(heat, palette.pop.alpha(0), palette.pop.alpha(0.45f)));
    Vec2 outline[34]{{pool.right(), pool.y}, {pool.x, pool.y}};
    for (int i = 0; i < 32; ++i) {
        const float x = pool.x + pool.w * static_cast<float>(i) / 31;
        outline[i + 2] = {x, level + 0.06f * static_cast<float>(std::sin(x * 4 + Time::now * 3))};
    }
    p.polygon(outline, Paint::vertical(pool, palette.pop, look::berry));
    p.line(std::span(outline).subspan(2), 0.09f, look::sunLight);
    for (int i = 0; i < 8; ++i) {
        const float age = static_cast<float>(std::fmod(Time::now * 0.6 + scatter(i, 1, 1), 1));
        p.circle({pool.x + scatter(i, pool.w), level - 0.5f + age}, 0.1f * (1 - age), look::sunLight);
    }
}

}  // namespace Tovani::Game::Agile::LC
