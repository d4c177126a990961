#include "games/agile/stick/canyon.h"

#include <algorithm>
#include <cmath>

#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::SH {

using namespace engine;

namespace {

void drawMesa(Painter& p, Vec2 foot, float width, float height, Color rock, Color shade) {
    const Vec2 outline[]{{foot.x - width * 0.62f, foot.y},
                         {foot.x - width * 0.4f, foot.y + height * 0.55f},
                         {foot.x - width * 0.36f, foot.y + height},
                         {foot.x + width * 0.33f, foot.y + height},
                         {foot.x + width * 0.38f, foot.y + height * 0.5f},
                         {foot.x + width * 0.62f, foot.y}};
    p.fill(Path::rounded(outline, 22),
           Paint::linear({foot.x + width * 0.4f, 0}, rock, {foot.x - width * 0.5f, 0}, shade));
    for (float at : {0.86f, 0.7f})
        p.line({foot.x - width * 0.33f, foot.y + height * at}, {foot.x + width * 0.3f, foot.y + height * at}, 7,
               shade.alpha(0.5f));
}

void drawRow(Painter& p, Rect all, float ground, float size, float moved, Color rock, Color shade) {
    constexpr float shapes[][3]{
        {130, 300, 330}, {560, 210, 470}, {930, 380, 250}, {1330, 240, 400}};  // place, width, height
    constexpr float span = 1700;
    for (auto& shape : shapes) {
        drawMesa(p, {all.x - 300 + look::wrapped(shape[0] - moved, span), ground}, shape[1] * size, shape[2] * size,
                 rock, shade);
    }
}

}  // namespace

void drawCanyon(Painter& p, Rect all, const look::Palette& c, Daytime time, float frontMoved, float behindMoved) {
    const look::Sky skies[]{{c.field, c.sky, {300, 60}},
                            {mix(c.sky, white, 0.4f), c.field, {250, 400}},
                            {mix(c.field, c.main, 0.45f), mix(c.sky, c.field, 0.3f), {-260, 30}}};
    look::Sky sky = skies[static_cast<int>(time)];
    sky.sun = 88;
    look::drawSky(p, all, sky, {{{-330, 470}, 260}, {{380, 250}, 220}});

    const Color far = mix(c.sky, c.main, 0.3f), near = mix(c.sky, c.main, 0.52f);
    drawRow(p, all, -330, 1, behindMoved, far, mix(far, c.deep, 0.08f));
    p.rect({all.x, all.y, all.w, -310 - all.y}, Paint::vertical({0, all.y, 0, -310 - all.y}, far, near));
    drawRow(p, all, -640, 0.6f, frontMoved + 400, near, mix(near, c.deep, 0.14f));
    const Rect floor{all.x, all.y, all.w, -620 - all.y};
    p.rect(floor, Paint::vertical(floor, mix(near, c.sky, 0.3f), c.sky));
}

void drawPillar(Painter& p, float width, float bottom, const look::Palette& c) {
    const float half = width / 2, inset = std::min(10.0f, width * 0.1f);
    const Rect body{-half + inset, bottom, width - 2 * inset, -bottom};
    const Color rock = mix(c.main, c.deep, 0.18f), dark = mix(c.main, c.deep, 0.52f);
    p.rect(body, Paint::vertical(body, rock, mix(rock, c.field, 0.6f)));
    p.rect(body, Paint::linear({body.x, 0}, dark.alpha(0.55f), {body.x + body.w * 0.45f, 0}, dark.alpha(0)));
    constexpr float layers[]{96, 168, 290, 352, 470};
    for (float down : layers)
        p.roundBox({body.x, -down, body.w * (std::fmod(down, 4.0f) > 1 ? 0.62f : 0.86f), 12}, {0, 6, 6, 0},
                   dark.alpha(0.35f));
    const float corner = std::min(18.0f, half * 0.4f);
    p.roundBox({-half, -58, width, 58}, corner, dark);
    p.roundBox({-half, -42, width, 42}, corner, Paint::vertical({-half, -42, width, 42}, c.lit(), c.main));
}

void drawBushes(Painter& p, Rect all, const look::Palette& c) {
    for (int i = 0; i < 9; ++i) {
        const auto n = static_cast<float>(i);
        const float size = 96 + look::scatter(i, 60);
        const Vec2 at{all.x + n * 140 - 20, all.y - 10};
        const Color leaves = mix(c.pop, c.deep, i % 2 ? 0.62f : 0.45f);
        p.circle(at, size, Paint::radial(at + Vec2{size * 0.4f, size * 0.7f}, size * 1.2f, look::lit(leaves), leaves));
        for (float turn : {60.0f, 92.0f, 124.0f}) {
            p.push(at + Vec2{size * 0.86f, 0}.rotated(turn), turn + look::scatter(i, 40, 1) - 20);
            p.ellipse({14, 0}, {30, 12}, leaves);
            p.pop();
        }
    }
}

}  // namespace Tovani::Game::Agile::SH
