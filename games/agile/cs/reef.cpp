#include "games/agile/cs/reef.h"

#include "engine/core/time.h"
#include "platform/kit/strip.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CS {

using namespace engine;
using look::scatter;

namespace {

void drawKelp(Painter& p, Vec2 foot, float height, float lean, Color color, int index) {
    Vec2 stem[8];
    for (int i = 0; i < 8; ++i) {
        const float t = static_cast<float>(i) / 7;
        stem[i] =
            foot + Vec2{t * (lean + 0.2f * static_cast<float>(std::sin(Time::now * 1.3 + index + 6 * t))), t * height};
    }
    p.line(stem, 0.17f, color);
}

void drawCoral(Painter& p, Vec2 foot, float degrees, Color color) {
    p.push(foot, degrees);
    p.line({0, 0}, {0, 1.1f}, 0.2f, color);
    for (float side : {-1.0f, 1.0f}) {
        const float y = 0.35f + 0.1f * side;
        const Vec2 branch[]{{0, y}, {0.34f * side, y + 0.16f}, {0.42f * side, y + 0.55f}};
        p.line(branch, 0.17f, color);
    }
    p.pop();
}

void drawWalls(Painter& p, Rect seen, float depth, Color rock, Color growth) {
    const float shift = seen.centre().y * (1 - depth);
    eachRepeat(seen.y - shift - 3, seen.top() - shift + 2, 1.7f, [&](int n, float y) {
        for (int wall : {0, 1}) {
            const int index = 2 * (n + 30) + wall + static_cast<int>(depth * 20);
            const float side = wall ? 1 : -1;
            const Vec2 at{side * (seen.w / 2 - 0.65f + 1.3f * depth + scatter(index, 0.5f)), y + shift + 0.4f * side};
            if (index % 3 == 0) drawCoral(p, at + Vec2{-side * 0.7f, 0.5f}, side * 35, growth);
            if (index % 5 == 1) drawKelp(p, at + Vec2{-side * 0.8f, 0}, 2.6f, -side * 0.5f, growth, index);
            p.ellipse(at, {1.15f, 1.3f}, rock);
        }
    });
}

void drawSeaBed(Painter& p, const look::Palette& palette) {
    for (int i = 0; i < 6; ++i)
        drawKelp(p, {(i % 2 ? -1.0f : 1.0f) * (1.7f + scatter(i, 2)), -1.6f}, 1.6f + scatter(i, 1.6f, 1), 0.2f,
                 palette.field, i);
    const Rect bed{-5, -7, 10, 6};
    p.ellipse({0, -5.4f}, {9, 4.5f}, Paint::vertical(bed, palette.field, palette.deep));
    for (float degrees : {-68.0f, 68.0f, -34.0f, 34.0f, 0.0f})
        p.line({0, -1.2f}, Vec2{0, -1.2f} + Vec2{0, 0.75f}.rotated(degrees) * Vec2{1.1f, 0.6f}, 0.42f,
               mix(palette.main, palette.field, std::fabs(degrees) / 110));
    drawCoral(p, {2.6f, -1.5f}, -10, palette.pop);
    p.picture("rock", Vec2{3, -1.5f}, 1.1f);
    p.picture("jellyfish", Vec2{-2.5f, 0.3f + 0.15f * look::sway(1.6f)}, 1.5f);
}

}  // namespace

void drawReef(Painter& p, Rect seen, const look::Palette& palette) {
    const Rect water = seen.grown(0.4f);
    p.rect(water, Paint::vertical(water, mix(palette.sky, palette.field, 0.3f), palette.deep));
    for (int i = 0; i < 3; ++i) {
        const float x = 2.1f * static_cast<float>(i) - 0.8f + 0.3f * look::sway(0.4f, i), low = water.top() - 11;
        p.polygon({{x, water.top()}, {x + 0.8f, water.top()}, {x - 2, low}, {x - 3.8f, low}},
                  Paint::linear({0, water.top()}, palette.main.alpha(0.13f), {0, low}, palette.main.alpha(0)));
    }
    for (int i = 0; i < 14; ++i) {
        const float risen = static_cast<float>(std::fmod(Time::now * 0.5, water.h)) - seen.centre().y * 0.4f;
        p.ring({water.x + scatter(i, water.w) + 0.1f * look::sway(1.5f, i),
                water.y + look::wrapped(scatter(i, water.h, 1) + risen, water.h)},
               0.05f + scatter(i, 0.08f, 2), 0.025f, white.alpha(0.2f));
    }
    drawWalls(p, seen, 0.35f, mix(palette.sky, palette.field, 0.25f), mix(palette.sky, palette.field, 0.45f));
    drawWalls(p, seen, 0.7f, palette.deep, palette.field);
    if (seen.y < 2) drawSeaBed(p, palette);
}

void drawJelly(Painter& p, int skin, Color color, float trailing) {
    const Color shade = look::shaded(color);
    for (int i = 0; i < 4; ++i) {
        Vec2 tentacle[6];
        for (int k = 0; k < 6; ++k) {
            const float t = static_cast<float>(k) / 5;
            tentacle[k] = {(0.42f * static_cast<float>(i) - 0.63f) * (1 - 0.5f * t * trailing) +
                               0.16f * t * static_cast<float>(std::sin(Time::real * 6 + i - 5 * t)),
                           -0.4f - t * (1.1f + 0.6f * trailing)};
        }
        p.line(tentacle, 0.22f, i % 2 ? color : mix(color, shade, 0.6f));
    }
    for (float side : {-1.0f, 1.0f}) {
        if (skin == 1) p.polygon({{0.2f * side, 0.8f}, {0.85f * side, 1.35f}, {0.95f * side, 0.3f}}, color);
        if (skin == 2) p.ellipse({0.42f * side, 1.25f}, {0.24f, 0.62f}, color);
    }
    const Rect bell{-1, -0.55f, 2, 1.55f};
    p.roundBox({-1, -0.68f, 2, 0.7f}, 0.33f, shade);
    p.roundBox(bell, {0.77f, 0.77f, 0.33f, 0.33f}, Paint::radial({0.36f, 0.6f}, 1.1f, look::lit(color), color));
    for (float side : {-1.0f, 1.0f}) {
        p.ellipse({0.38f * side, 0.12f}, {0.14f, 0.19f}, look::ink);
        p.circle({0.38f * side + 0.04f, 0.2f}, 0.05f, white);
    }
    p.arc({0, -0.05f}, 0.16f, 0.08f, 200, 340, look::ink);
    if (skin == 3) p.picture("ribbon", Vec2{0.55f, 0.95f}, 1.1f, white, -15);
    if (skin == 4) p.picture("sunglasses", Vec2{0, 0.15f}, 1.9f);
    if (skin == 5) p.picture("crown", Vec2{0, 1.35f}, 1.3f);
}

}  // namespace Tovani::Game::Agile::CS
