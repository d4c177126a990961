/*
 * Paints what lies behind the blocks, from far to near: sky and planet, clouds and loose bricks,
 * two rows of towers with a train between them, then the light under the blocks in play. It reads
 * the run but never changes it. The drift from the rules makes clouds and loose bricks slide on
 * after a landing, while the rest moves mainly with the clock.
 */
#include "games/agile/jp/sky.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "games/agile/jp/toys.h"
#include "platform/kit/movers.h"
#include "platform/kit/painting.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::JP {

using namespace engine;
using look::scatter;

// Up and down in 5 s: 0.5 at 1.25 s, 1 at 2.5 s, 0.5 again at 3.75 s. The remainder is taken in
// double, before the cast to float could cost precision.
float slowPulse() { return pingPong(static_cast<float>(std::fmod(Time::now / 2.5, 2)), 1); }

namespace {

void drawFarBrick(Painter& p, Color color, Color shade) {
    for (float x : {-52.0f, 0.0f, 52.0f}) p.roundBox({x - 16, 20, 32, 28}, 7, color);
    p.roundBox({-82, -42, 164, 70}, 14, shade);
    p.roundBox({-82, -30, 164, 62}, 14, color);
}

void drawDistance(Painter& p, const CubeJump& run, const Shell& shell) {
    const look::Palette& palette = shell.palette;
    // The larger area lets clouds and bricks come round beyond the screen's edge, out of sight.
    const Rect screen = Rect::centred({}, stage().screen()), wide = screen.grown(220);
    const auto drifted = [&](int index, float depth) {
        // A landing moves the drift by (-2.75, 2.29), which at depth 18 is 49.5 to the left and
        // 41.2 up.
        const Vec2 at = scatter(index, {0, 0, wide.w, wide.h}) + run.drift.at * depth;
        return Vec2{comingRound(at.x, wide.w), comingRound(at.y, wide.h)};
    };
    // Stays 1 until the first press and falls to 0 within half a second after it, so the light's
    // reach shrinks from 740 to 340.
    const float glare = 1 - clamp01(run.opening * 2);
    look::drawSky(p, screen, {.light = {300, 470}, .reach = 340 + 400 * glare});
    look::drawStars(p, {screen.x, 100, screen.w, screen.top() - 100}, 16);
    p.picture("planet", {300, 470 + 8 * look::sway(0.4f)}, 290);
    for (int i = 0; i < 6; ++i) look::drawCloud(p, drifted(i + 20, 18), 260 + scatter(i, 160, 2), white.alpha(0.4f));
    for (int i = 0; i < 10; ++i) {
        const float near = 0.3f + scatter(i, 0.3f, 2);
        const Color color = mix(palette.field, brickColor(i % 3 ? 0 : 2), 0.3f);
        p.push(drifted(i, 60 * near) + Vec2{0, 10 * look::sway(0.8f, i)}, scatter(i, 50, 3) - 25, {near, near});
        drawFarBrick(p, color, mix(color, palette.main, 0.3f));
        p.pop();
    }
    const Rect town{screen.x, screen.y, screen.w, screen.w};
    static const Painting farTowers("toy-town"), nearTowers("near-towers");
    farTowers.draw(p, town);
    const float ridden = static_cast<float>(std::fmod(Time::now * 110, 1500));
    p.picture("train", Painting::placeIn(town, {ridden - 270, 655}), 64);
    nearTowers.draw(p, town);
    // The bricks in play hover on a light, which also sets them off from the town.
    for (const Block* block : {&run.blocks.nowBlock, &run.blocks.blockInst}) {
        if (block == &run.blocks.blockInst && !run.blocks.hasNext) continue;
        const Vec2 at = shell.seenAt(block->at).xy();
        p.glow(at - Vec2{0, 30}, {290, 240}, look::paper.alpha(0.85f));
        for (int i = 0; i < 3; ++i) {
            // The three rings are a third of a cycle apart. At age 0.5 a ring is 125 below its
            // block, with radius 70 and alpha 0.45.
            const float age = look::wrapped(static_cast<float>(std::fmod(Time::now, 1.5)) / 1.5f + i / 3.0f, 1);
            p.push(at - Vec2{0, 60 + 130 * age}, 0, {1, 0.3f});
            p.ring({}, 100 - 60 * age, 22, white.alpha(0.9f * (1 - age)));
            p.pop();
        }
    }
    const int star = static_cast<int>(Time::now / 5.01);
    const float age = static_cast<float>(std::fmod(Time::now, 5.01));
    p.sparkle(scatter(star, screen) + Vec2{0, 16 * age}.rotated(scatter(star, 360, 2)), 54,
              palette.pop.alpha(slowPulse()));
}

}  // namespace

void addSky(Shell& shell, Camera& camera, const CubeJump& run) {
    const look::Palette& palette = shell.palette;
    const Color rose = mix(palette.sky, brickColor(2), 0.36f);
    const Color horizons[]{rose, mix(rose, look::sunLight, 0.45f), mix(palette.sky, brickColor(5), 0.42f)};
    camera.top = mix(palette.field, palette.main, 0.5f);
    camera.middle = camera.bottom = dice().pick(horizons);
    // run and shell are held by reference and read at each drawing, so both must outlive it.
    shell.sky().add<look::Drawing>([&run, &shell](Painter& p, Rect) { drawDistance(p, run, shell); });
}

}  // namespace Tovani::Game::Agile::JP
