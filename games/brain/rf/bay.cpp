#include "games/brain/rf/bay.h"

#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::RF {

using namespace engine;

void drawBay(Painter& p, Rect screen, const look::Palette& palette) {
    const float horizon = std::max(600.0f, screen.top() - look::Hud::below() - 190);
    const Rect sky{screen.x, horizon, screen.w, screen.top() - horizon},
        water{screen.x, screen.y, screen.w, horizon - screen.y};
    look::drawSky(p, sky,
                  {.above = palette.field,
                   .below = palette.sky,
                   .light = {250, horizon + 20},
                   .reach = 330,
                   .sun = 104,
                   .sunColor = look::sunLight},
                  {{{-270, horizon + 190}, 200}, {{420, horizon + 130}, 130}});
    const Color far = mix(palette.sky, palette.main, 0.5f), near = mix(palette.main, palette.deep, 0.16f);
    p.ellipse({-250, horizon}, {210, 44}, far);
    p.ellipse({540, horizon}, {150, 52}, far);
    p.picture("palm-tree", {-300, horizon + 80}, 110);
    p.ellipse({-480, horizon}, {200, 58}, near);
    p.rect(water,
           Paint::vertical(water, mix(palette.field, palette.sky, 0.45f), mix(palette.field, palette.main, 0.5f)));
    for (int i = 0; i < 7; ++i) {
        const Vec2 at{250 + 16 * look::sway(0.9f, i), horizon - 18 - i * (26 + i * 3.0f)};
        p.roundBox(Rect::centred(at, {230 - i * 24.0f, 13}), 7, white.alpha(0.6f - i * 0.06f));
    }
    p.picture("sailboat", {-90 + 40 * look::sway(0.12f), horizon + 22}, 76, white, 3 * look::sway(1.3f));
    look::drawRipples(p, water, 26, white.alpha(0.26f));
}

void drawFigure(Painter& p, const Figure& figure, const look::Palette& palette) {
    const RoundShape& shape = figure.shape;
    const auto outline = shape.outline();
    const float r = std::max(shape.size.x, shape.size.y) * (shape.kind == RoundShape::triangle ? 0.8f : 0.55f);
    const Color body = figure.NotDisappear ? mix(palette.deep, palette.main, 0.2f) : palette.pop;
    const auto layer = [&](Vec2 offset, float scale, const Paint& paint) {
        p.push(offset, 0, {scale, scale});
        p.polygon(outline, paint);
        p.pop();
    };
    layer({-0.05f, -0.15f}, 1.04f, palette.shaded().alpha(0.22f));
    layer({0, -0.07f}, 1, figure.NotDisappear ? palette.deep : look::shaded(body));
    layer({}, 1, Paint::linear({r * 0.5f, r * 0.7f}, look::lit(body), {-r * 0.3f, -r * 0.5f}, body));
    if (figure.NotDisappear) {
        for (Vec2 pit : {Vec2{-0.24f, 0.05f}, Vec2{0.02f, -0.13f}, Vec2{0.22f, 0.1f}})
            p.circle((pit * shape.size).rotated(shape.degrees()), 0.05f, palette.deep.alpha(0.45f));
        return;
    }
    const Paint glass =
        Paint::linear({-r * 0.4f, -r * 0.6f}, white.alpha(0.55f), {r * 0.3f, r * 0.5f}, white.alpha(0.04f));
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
