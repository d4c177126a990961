#include "games/agile/qt/lily_pad.h"

#include "platform/look/type.h"

namespace Tovani::Game::Agile::QT {

using namespace engine;

namespace {

Path leaf(Vec2 centre, float radius) {
    constexpr float notch = 58, half = 11;
    return Path()
        .moveTo(centre + Vec2{0.33f, 0.53f} * radius)
        .arc(centre, radius, notch + half, notch + 360 - half)
        .close();
}

void drawPetal(Painter& p, Vec2 foot, float height, float width, float degrees, Color color) {
    p.push(foot, degrees);
    p.fill(Path()
               .moveTo({0, 0})
               .curveTo({-width, 0.3f * height}, {-0.6f * width, 0.75f * height}, {0, height})
               .curveTo({0.6f * width, 0.75f * height}, {width, 0.3f * height}, {0, 0})
               .close(),
           color);
    p.pop();
}

}  // namespace

void drawPad(Painter& p, Vec2 centre, float radius, int number, Pad pad, const look::Palette& palette) {
    const Color color = pad == Pad::Clicked   ? palette.pop
                        : pad == Pad::Covered ? mix(palette.main, palette.deep, 0.16f)
                                              : palette.main;
    p.fill(leaf(centre - Vec2{0, 0.1f * radius}, radius), mix(color, palette.deep, 0.4f));
    p.fill(leaf(centre, radius),
           Paint::radial(centre + Vec2{0.3f, 0.4f} * radius, 1.5f * radius, look::lit(color), color));
    if (pad == Pad::Covered) {
        const Vec2 foot = centre - Vec2{0, 0.46f * radius};
        const float height = 1.05f * radius;
        const Color petal = mix(palette.pop, white, 0.45f);
        p.ellipse(foot + Vec2{0, 0.05f * radius}, Vec2{0.42f, 0.14f} * radius, palette.deep.alpha(0.25f));
        drawPetal(p, foot, height * 0.86f, 0.36f * radius, 27, mix(petal, palette.pop, 0.5f));
        drawPetal(p, foot, height * 0.86f, 0.36f * radius, -27, mix(petal, palette.pop, 0.35f));
        drawPetal(p, foot, height, 0.44f * radius, 0, petal);
        return;
    }
    p.text(std::to_string(number), centre, look::round(0.98f * radius, pad == Pad::Clicked ? white : palette.onMain));
}

}  // namespace Tovani::Game::Agile::QT
