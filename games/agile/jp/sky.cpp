#include "games/agile/jp/sky.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "games/agile/jp/toys.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::JP {

using namespace engine;
using look::scatter;

float slowPulse() { return 1 - std::fabs(static_cast<float>(std::fmod(Time::now / 2.5, 2)) - 1); }

namespace {

void drawFarBrick(Painter& p, Color color, Color shade) {
    for (float x : {-52.0f, 0.0f, 52.0f}) p.roundBox({x - 16, 20, 32, 28}, 7, color);
    p.roundBox({-82, -42, 164, 70}, 14, shade);
    p.roundBox({-82, -30, 164, 62}, 14, color);
}

void drawDistance(Painter& p, const CubeJump& run, const look::Palette& palette) {
    const Rect screen = Rect::centred({}, stage().screen()), wide = screen.grown(220);
    const auto drifted = [&](int index, float depth) {
        const Vec2 at = scatter(index, {0, 0, wide.w, wide.h}) + run.drift.at * depth;
        return Vec2{wide.x + look::wrapped(at.x, wide.w), wide.y + look::wrapped(at.y, wide.h)};
    };
    const float glare = 1 - clamp01(run.opening * 2);
    look::drawSky(p, screen, {.light = {310, 430}, .reach = 460 + 400 * glare, .sun = 96});
    look::drawStars(p, screen, 14);
    for (int i = 0; i < 7; ++i) look::drawCloud(p, drifted(i + 20, 18), 260 + scatter(i, 160, 2), white.alpha(0.55f));
    for (int i = 0; i < 12; ++i) {
        const float near = 0.45f + scatter(i, 0.5f, 2);
        const Color color = mix(mix(palette.sky, palette.field, 0.6f), brickColor(i % 3 ? 0 : i % 4 + 1), 0.26f * near);
        p.push(drifted(i, 60 * near) + Vec2{0, 10 * look::sway(0.8f, i)}, scatter(i, 50, 3) - 25, {near, near});
        drawFarBrick(p, color, mix(color, palette.main, 0.16f));
        p.pop();
    }
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < 7; ++i) {
            const Vec2 at{
                screen.x + 190 * static_cast<float>(i) - 80 * static_cast<float>(row) + 14 * look::sway(0.5f, row),
                screen.y + 50 - 110 * static_cast<float>(row) + scatter(i, 70, row)};
            p.circle(at, 140, row ? white : mix(palette.field, white, 0.55f));
        }
    const int star = static_cast<int>(Time::now / 5.01);
    const float age = static_cast<float>(std::fmod(Time::now, 5.01));
    p.sparkle(scatter(star, screen) + Vec2{0, 16 * age}.rotated(scatter(star, 360, 2)), 54,
              palette.pop.alpha(slowPulse()));
}

}  // namespace

void addSky(Shell& shell, Camera& camera, const CubeJump& run) {
    const look::Palette& palette = shell.palette;
    const Color horizons[]{palette.sky, mix(palette.sky, palette.pop, 0.2f), mix(palette.sky, brickColor(2), 0.16f)};
    camera.top = mix(palette.field, palette.main, 0.18f);
    camera.middle = mix(palette.sky, palette.field, 0.45f);
    camera.bottom = dice().pick(horizons);
    shell.sky().add<look::Drawing>([&run, &palette](Painter& p, Rect) { drawDistance(p, run, palette); });
}

}  // namespace Tovani::Game::Agile::JP
