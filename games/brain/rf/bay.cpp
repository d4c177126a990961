#include "games/brain/rf/bay.h"

#include <array>

#include "engine/core/time.h"
#include "platform/kit/scenery/band.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::RF {

using namespace engine;

namespace {

Color seaColor(const look::Palette& palette, float depth) { return mix(palette.pop, rgb(0x0B2F4A), depth); }

/// A band of water from its scalloped crest down to `foot`.
void drawSwell(Painter& p, Rect screen, float crest, float foot, float wave, float shift, const Paint& paint) {
    const Band<60> swell(screen.x, screen.right(), foot, [&](float x) {
        const float rise = std::sin((x + shift) / wave * pi);
        return crest - wave * 0.13f * std::sqrt(rise * rise + 0.03f);
    });
    swell.fill(p, paint);
}

void drawSunset(Painter& p, Rect sky, Vec2 sun, const look::Palette& palette) {
    look::drawSky(p, sky,
                  {.above = mix(palette.main, look::berry, 0.14f),
                   .below = mix(palette.sky, look::sunLight, 0.6f),
                   .light = sun,
                   .reach = 330,
                   .sun = 116,
                   .sunColor = look::paper},
                  {{{-200, sky.y + 250}, 240, 0.3f}, {{400, sky.y + 330}, 260, 0.3f}});
    p.ellipse({-170, sky.y}, {190, 40}, mix(palette.main, look::berry, 0.3f));
    p.ellipse({-40, sky.y}, {130, 20}, palette.main);
}

void drawSea(Painter& p, Rect water, Vec2 sun, const look::Palette& palette) {
    constexpr int rows = 11;
    const auto crest = [&](int row) {
        const float near = static_cast<float>(row) / rows;
        return water.top() - water.h * near * (0.3f + 0.7f * near);
    };
    const auto tone = [&](float row) {
        return mix(seaColor(palette, smoothstep(1, 9, row) * 0.66f), palette.field,
                   0.85f * (1 - smoothstep(-1, 3, row)));
    };
    p.rect({water.x, crest(2), water.w, water.top() - crest(2)}, tone(0));
    for (int row = 1; row < rows; ++row) {
        const float wave = 90 + 20.0f * row, top = crest(row), foot = crest(row + 1) - 0.14f * (wave + 20);
        drawSwell(p, water, top, foot, wave, 97.0f * row + 7.0f * row * look::sway(0.6f, row),
                  Paint::linear({0, top}, mix(tone(row), look::lit(palette.pop), 0.2f), {0, foot}, tone(row + 0.9f)));
    }
    for (int i = 0; i < 16; ++i) {
        const Vec2 at{sun.x + (10 + 5.0f * i) * look::sway(0.9f, i), water.top() - 10 - i * (17 + i * 1.7f)};
        p.ellipse(at, {130 - i * 5.0f - look::scatter(i, 36), 5 + 0.2f * i},
                  mix(look::paper, look::sunLight, std::min(1.0f, i / 5.0f)).alpha(0.95f - i * 0.055f));
    }
    for (int i = 0; i < 9; ++i)
        p.sparkle(look::scatter(i, water), 13 * std::max(0.0f, look::sway(1.4f, i)), palette.sky.alpha(0.6f));
}

void drawShoal(Painter& p, Rect screen, Color color) {
    const float swum = static_cast<float>(std::fmod(Time::now * 46, 1700)) - 1000;
    for (int i = 0; i < 7; ++i) {
        p.push(look::scatter(i, {swum, screen.y + 430, 330, 190}), 7 * look::sway(4, i));
        p.ellipse({}, {30, 12}, color);
        p.polygon({{-27, 0}, {-48, -13}, {-48, 13}}, color);
        p.pop();
    }
}

}  // namespace

void drawBay(Painter& p, Rect screen, const look::Palette& palette) {
    const float horizon = std::max(590.0f, screen.top() - look::Hud::below() - 200);
    const Vec2 sun{230, horizon + 24};
    drawSunset(p, {screen.x, horizon, screen.w, screen.top() - horizon}, sun, palette);
    drawSea(p, {screen.x, screen.y, screen.w, horizon - screen.y}, sun, palette);
    p.picture("sailboat", {-30 + 40 * look::sway(0.12f), horizon + 14}, 96, white, 3 * look::sway(1.3f));
    p.picture("lighthouse", Rect{screen.x, horizon - 110, 400, 340});
    p.glow({screen.x + 220, horizon + 156}, {110, 60}, look::paper.alpha(0.5f + 0.4f * look::sway(2)));
    p.picture("palm-point", Rect{screen.right() - 250, horizon - 70, 250, 217});
    drawShoal(p, screen, seaColor(palette, 0.8f).alpha(0.6f));
    for (float side : {-1.0f, 1.0f}) {
        p.push({side * (screen.w / 2 + 20), screen.y + 130}, 1.5f * look::sway(0.9f), {-side, side < 0 ? 1 : 0.8f});
        p.picture("reef", Rect{0, 0, 360, 512});
        p.pop();
    }
}

void drawSurf(Painter& p, Rect screen, float height, int row, const look::Palette& palette) {
    const float crest = screen.y + height, shift = 130.0f * row + 40 * look::sway(0.8f, row);
    drawSwell(p, screen, crest + 16, crest - 40, 250, shift, look::paper);
    drawSwell(p, screen, crest, screen.y, 250, shift + 8,
              Paint::linear({0, crest}, mix(palette.pop, white, row ? 0.1f : 0.45f), {0, screen.y},
                            seaColor(palette, 0.3f * row)));
}

void drawFigure(Painter& p, const Figure& figure, const look::Palette& palette) {
    const RoundShape& shape = figure.shape;
    const auto outline = shape.outline();
    const float r = std::max(shape.size.x, shape.size.y) * (shape.kind == RoundShape::triangle ? 0.8f : 0.55f);
    const Color body = figure.NotDisappear ? mix(look::ink2, palette.deep, 0.3f) : mix(palette.main, look::sun, 0.25f);
    const auto layer = [&](Vec2 offset, float scale, const Paint& paint) {
        p.push(offset, 0, {scale, scale});
        p.polygon(outline, paint);
        p.pop();
    };
    if (!figure.NotDisappear) p.glow({}, {r * 1.7f, r * 1.7f}, look::sunLight.alpha(0.35f));
    p.push({0, -0.08f});
    p.line(outline, 0.26f + 0.06f * look::sway(2), white.alpha(0.16f), true);
    p.line(outline, 0.1f, look::paper.alpha(0.85f), true);
    p.pop();
    layer({0, -0.07f}, 1, figure.NotDisappear ? look::ink : mix(palette.main, look::berry, 0.5f));
    layer({}, 1, Paint::linear({r * 0.5f, r * 0.7f}, look::lit(body), {-r * 0.3f, -r * 0.5f}, body));
    if (figure.NotDisappear) {
        for (Vec2 pit : {Vec2{-0.24f, 0.05f}, Vec2{0.02f, -0.13f}, Vec2{0.22f, 0.1f}})
            p.circle((pit * shape.size).rotated(shape.degrees()), 0.05f, palette.deep.alpha(0.45f));
        return;
    }
    const Paint glass = Paint::linear({-r * 0.4f, -r * 0.6f}, mix(look::sunLight, white, 0.5f).alpha(0.9f),
                                      {r * 0.3f, r * 0.5f}, white.alpha(0.04f));
    if (shape.kind == RoundShape::bar) p.polygon(shape.outline(0.07f), glass);
    else layer({}, 0.76f, glass);
    const Vec2 glint = *std::ranges::max_element(outline, {}, [](Vec2 point) { return dot(point, {0.6f, 0.8f}); });
    p.circle(glint * 0.62f, 0.06f, white.alpha(0.95f));
    p.circle(glint * 0.36f, 0.03f, white.alpha(0.8f));
}

void drawBall(Painter& p, const look::Palette& palette) {
    constexpr float r = BallBehaviour::BallRadius / 2;
    p.glow({-0.02f, -0.06f}, {r * 2, r * 2}, palette.deep.alpha(0.5f));
    p.circle({}, r, Paint::radial({r * 0.36f, r * 0.5f}, r * 1.7f, white, look::sand));
}

}  // namespace Tovani::Game::Brain::RF
