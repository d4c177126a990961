#include "games/defence/reriduvor/temple.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

namespace {

constexpr Color marble = rgb(0xF4EEFA), marbleShade = rgb(0xCDBFDF);

void drawColumn(Painter& p, const look::Palette& c, Vec2 foot) {
    p.push(foot);
    p.ellipse({-26, -6}, {92, 26}, c.deep.alpha(0.16f));
    p.rect({-38, 10, 76, 190}, Paint::linear({-38, 0}, look::sand, {20, 0}, white));
    for (float x : {-24.0f, -3.0f, 18.0f}) p.roundBox({x, 44, 7, 130}, 3, c.main.alpha(0.2f));
    for (float y : {4.0f, 196.0f}) look::lipBox(p, {-56, y, 112, 28}, 10, white, look::paper, look::sand, 9);
    p.glow({0, 260}, {90, 90}, look::sunLight.alpha(0.6f));
    p.picture("fire", Vec2{0, 262}, 84 + 4 * look::sway(7, static_cast<int>(foot.x)));
    p.pop();
}

}  // namespace

void drawTemple(Painter& p, const look::Palette& c, Color tint) {
    const Color stone = mix(c.field, tint, 0.3f);
    p.rect({-620, -1600, 1240, 3200},
           Paint::linear({0, 900}, mix(stone, c.sky, 0.7f), {0, -1000}, mix(stone, c.main, 0.4f)));
    for (int row = -11; row < 7; ++row)
        for (int column = -4; column < 4; ++column) {
            const Vec2 at{180.0f * column + (row % 2 ? 90 : 0), 116.0f * row};
            const int which = (row * row + 5 * column + 3 * row + 77) % 5;
            if (which < 2 && at.length() > 400)
                p.roundBox({at.x, at.y, 168, 104}, 20, which ? white.alpha(0.17f) : c.deep.alpha(0.06f));
        }
    p.ring({0, -20}, 462, 48, mix(stone, c.deep, 0.22f));
    p.ring({}, 444, 84, mix(stone, c.sky, 0.55f));
    p.ring({0, -16}, 390, 44, mix(stone, c.deep, 0.12f));
    p.circle({}, 412, mix(c.sky, white, 0.4f));
    p.ring({}, orbit * unit, 104, c.field.alpha(0.5f));
    for (int i = 0; i < 24; ++i) p.circle(Vec2{450, 0}.rotated(15.0f * i), 8, i % 2 ? c.pop.alpha(0.6f) : white);
    for (float side : {-1.0f, 1.0f}) {
        drawColumn(p, c, {side * 452, 350});
        drawColumn(p, c, {side * 452, -800});
        p.picture("amphora", Vec2{side * 340, -790}, 130);
    }
}

void drawGoddess(Painter& p, const look::Palette& c, int lives) {
    p.glow({}, {190, 190}, look::sunLight.alpha(0.25f * lives));
    p.circle({0, -10}, 108, mix(c.pop, c.deep, 0.4f));
    p.circle({}, 108, Paint::radial({40, 50}, 150, look::lit(c.pop), c.pop));
    if (lives <= 0) return p.picture("broken-heart", Vec2{}, 120);
    p.roundBox({-52, -34, 104, 128}, {52, 52, 26, 26}, marbleShade);
    p.roundBox({-62, -84, 124, 68}, {46, 46, 22, 22}, Paint::linear({-60, 0}, marbleShade, {10, 0}, white));
    p.line({-36, -30}, {34, -76}, 12, look::sun);
    p.circle({0, 100}, 22, marbleShade);
    p.circle({0, 26}, 45, Paint::radial({16, 40}, 60, white, marble));
    for (float side : {-1.0f, 1.0f}) {
        for (int i = 0; i < 4; ++i)
            p.circle(Vec2{0, 28} + Vec2{0, 48}.rotated(side * (9 + 19.0f * i)), 10, i % 2 ? look::sunLip : look::sun);
        p.circle({side * 28, 12}, 8, look::berry.alpha(0.25f));
        if (lives == DefaultLives) p.arc({side * 17, 32}, 8, 4, 200, 340, look::ink);
        else p.circle({side * 17, 28}, 6, look::ink);
    }
    if (lives > 1) p.arc({0, 12}, lives == DefaultLives ? 11 : 5, 4, 210, 330, look::berry);
    else p.arc({0, -6}, 11, 4, 40, 140, look::berry);
    for (int i = lives; i < DefaultLives; ++i) {
        const float side = i % 2 ? 1 : -1;
        const Vec2 crack[]{{side * 52, -34}, {side * 30, -46}, {side * 38, -58}, {side * 14, -74}};
        p.line(crack, 5, look::ink2);
    }
}

void drawGuard(Painter& p, const look::Palette& c, const ReridPlayerController& fist, float swell) {
    const float ahead = fist.rotateToRight ? -1 : 1;
    const bool fast = fist.timePress > 0.2f;
    Vec2 trail[12];
    for (int i = 0; i < 12; ++i) trail[i] = fist.at().rotated(-ahead * i * fist.currentSpeed / 36) * unit;
    const Color wake = fast ? look::berry : c.main;
    p.line(trail, 84, Paint::linear(trail[0], wake.alpha(0.8f), trail[10], wake.alpha(0)));
    p.picture("lion", fist.at().rotated(-ahead * 3) * unit, 156, white, -ahead * 8);
    p.push(fist.at().rotated(ahead * 10) * unit, fist.angle + (fist.rotateToRight ? 180 : 0),
           Vec2{1, 1} * (1 + 0.5f * swell));
    p.circle({0, -5}, 40, c.shaded());
    for (int toe = -1; toe <= 1; ++toe) p.circle(Vec2{0, 30}.rotated(42.0f * toe), 18, look::sun);
    p.circle({}, 37, look::sun);
    for (int toe = -1; toe <= 1; ++toe) p.circle(Vec2{0, 29}.rotated(42.0f * toe), 9, c.shaded());
    p.ellipse({0, -6}, {20, 16}, c.shaded());
    p.pop();
}

void drawImp(Painter& p, const look::Palette& c, const ReridEnemyController& enemy) {
    const Vec2 at = enemy.at * unit, tail = at + at.normalized() * 170;
    const float trail = clamp01((enemy.age - 1) * 0.5f);
    p.line(tail, at, 50, Paint::linear(tail, c.deep.alpha(0), at, c.deep.alpha(0.6f * trail)));
    p.glow(at - Vec2{8, 46}, {64, 22}, c.deep.alpha(0.5f));
    p.picture(impFaces[enemy.kind], at, 116 * clamp01(enemy.age * 5), white, 12 * std::sin(enemy.age * 11));
}

}  // namespace Tovani::Game::ReridUvor
