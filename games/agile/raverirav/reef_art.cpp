#include "games/agile/raverirav/reef_art.h"

#include <array>

#include "engine/core/time.h"
#include "platform/look/lines.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::RaverIrav {

using namespace engine;

namespace {

// A branch that forks twice.
void drawCoral(Painter& p, Vec2 foot, float height, float lean, Color color) {
    const Vec2 fork = foot + Vec2{lean * 0.3f, height * 0.45f};
    p.line(foot, fork, height * 0.13f, color);
    for (float side : {-1.0f, 0.2f, 1.0f}) {
        const Vec2 tip = fork + Vec2{side * height * 0.34f + lean * 0.4f, height * (0.5f - 0.14f * std::fabs(side))};
        p.line(fork, tip, height * 0.1f, color);
        p.circle(tip, height * 0.075f, color);
    }
}

}  // namespace

void drawWater(Painter& p, Rect all, Color water, float light, const look::Palette& c) {
    const Color top = mix(mix(water, rgb(0x6FC3E8), 0.22f), c.main, 0.18f * light),
                low = mix(mix(water, c.deep, 0.55f), c.field, 0.35f * light);
    p.rect(all, Paint::vertical(all, top, low));
    for (int i = 0; i < 4; ++i) {  // sunbeams
        const auto n = static_cast<float>(i);
        const float x = all.x + 120 + n * 290 + 30 * look::sway(0.3f, i), wide = 60 + 22 * n;
        const float end = all.top() - 1050;
        p.polygon({{x, all.top()}, {x + wide, all.top()}, {x + wide * 2.4f - 240, end}, {x - 280, end}},
                  Paint::linear({0, all.top()}, white.alpha(0.06f + 0.08f * light), {0, end}, white.alpha(0)));
    }
    const float ground = all.centre().y - 790;
    const Color far = mix(low, c.field, 0.3f + 0.4f * light), near = mix(low, c.deep, 0.4f);
    p.ellipse({all.x + 220, ground - 30}, {460, 150}, far);
    p.ellipse({all.right() - 160, ground - 40}, {430, 210}, mix(far, low, 0.3f));
    drawCoral(p, {all.x + 120, ground + 70}, 230, 20, mix(far, c.pop, 0.16f + 0.4f * light));
    drawCoral(p, {all.right() - 110, ground + 130}, 260, -30, mix(far, c.main, 0.14f + 0.4f * light));
    drawCoral(p, {all.right() - 330, ground + 100}, 150, 10, mix(far, look::berry, 0.2f + 0.3f * light));
    p.rect({all.x, all.y, all.w, std::max(0.0f, ground - 90 - all.y)}, near);
    p.ellipse({all.centre().x - 200, ground - 100}, {620, 90}, near);
    p.ellipse({all.centre().x + 420, ground - 110}, {420, 130}, near);
    for (int i = 0; i < 12; ++i) {  // bubbles
        const auto n = static_cast<float>(i);
        const float way =
            look::wrapped(look::scatter(i, 1) + static_cast<float>(Time::now) * (0.035f + 0.004f * n), 1.0f);
        const Vec2 at{all.x + look::scatter(i, all.w, 1) + 16 * std::sin(way * 20 + n), all.y + way * all.h};
        p.ring(at, 8 + look::scatter(i, 14, 2), 4, white.alpha(0.16f + 0.2f * light));
    }
}

void drawRing(Painter& p, const RingShape& shape, float degrees, const look::Palette& c) {
    constexpr int points = 72;
    constexpr float thick = Reef::thickness * unit;
    std::array<Vec2, points> line;
    for (int i = 0; i < points; ++i) {
        const float at = shape.gap / 2 + (360 - shape.gap) * static_cast<float>(i) / (points - 1);
        line[static_cast<size_t>(i)] = Vec2{shape.radius(at) * unit, 0}.rotated(at);
    }
    p.push({0, -16}, degrees);
    p.line(line, thick, mix(c.main, c.deep, 0.6f));
    p.pop();
    p.push({}, degrees);
    for (size_t i = 5; i < points - 5; i += 3) {  // polyps
        const Vec2 out = line[i].normalized() * (thick * (i % 2 ? 0.78f : 0.62f));
        p.line(line[i], line[i] + out, 24, mix(c.main, c.deep, 0.22f));
        p.circle(line[i] + out, 15, mix(c.main, c.pop, 0.55f));
    }
    p.line(line, thick, c.main);
    p.line(line, thick * 0.42f, look::lit(c.main));
    for (size_t i = 4; i < points - 4; i += 4) p.circle(line[i], 8, mix(c.main, c.deep, 0.3f));
    for (const Vec2 end : {line.front(), line.back()}) {  // anemones at the gate
        p.circle(end, thick / 2, c.pop);
        p.circle(end, thick * 0.28f, mix(c.pop, white, 0.5f));
    }
    p.pop();
}

void drawCannon(Painter& p, float degrees, float kick, Color aim, const look::Palette& c) {
    p.push({}, degrees);
    look::drawAimDots(p, {Reef::muzzle * unit + 8, 0}, {Reef::muzzle * unit + 160, 0}, {4, 10, aim});
    p.push({-18 * kick, 0});
    const Color dark = mix(c.pop, c.deep, 0.3f);
    p.polygon({{40, -56}, {40, 56}, {162, 40}, {162, -40}}, dark);
    p.polygon({{40, -40}, {40, 56}, {162, 40}, {162, -28}}, c.pop);
    p.roundBox({146, -50, 32, 100}, 14, mix(c.pop, white, 0.35f));
    p.pop();
    p.pop();
}

void drawPearl(Painter& p, const Reef::Ball& ball) {
    const Vec2 at = ball.at * unit;
    constexpr float radius = Reef::ballRadius * unit;
    const Vec2 tail = at - ball.way * std::min(170.0f, at.length() - Reef::muzzle * unit + 1);
    p.line(tail, at, radius, white.alpha(0.22f));
    p.glow(at, {84, 84}, white.alpha(0.45f));
    p.circle(at, radius, Paint::radial(at + Vec2{8, 10}, radius * 1.4f, white, rgb(0xE9D9F2)));
}

}  // namespace Tovani::Game::Agile::RaverIrav
