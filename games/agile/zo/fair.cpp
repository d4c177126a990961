#include "games/agile/zo/fair.h"

#include <cmath>

#include "engine/core/time.h"
#include "platform/look/backdrop.h"

namespace Tovani::Game::Agile::ZO {

using namespace engine;

namespace {

void drawTent(Painter& p, Vec2 foot, float width, Color cloth, Color stripe, Color flag) {
    const float walls = width * 0.5f, roof = width * 0.42f, half = width / 2;
    const Vec2 top = foot + Vec2{0, walls + roof};
    p.line(top, top + Vec2{0, width * 0.16f}, 7, stripe);
    p.polygon({top + Vec2{0, width * 0.17f}, top + Vec2{width * 0.16f, width * 0.12f}, top + Vec2{0, width * 0.06f}},
              flag);
    constexpr int strips = 6;
    for (int i = 0; i < strips; ++i) {
        const float from = (static_cast<float>(i) / strips - 0.5f) * width, to = from + width / strips;
        const Color color = i % 2 ? stripe : cloth;
        p.polygon({foot + Vec2{from * 0.9f, 0}, foot + Vec2{to * 0.9f, 0}, foot + Vec2{to * 0.9f, walls},
                   foot + Vec2{from * 0.9f, walls}},
                  color);
        p.polygon({top, foot + Vec2{from, walls}, foot + Vec2{to, walls}}, mix(color, white, 0.15f));
        p.circle(foot + Vec2{(from + to) / 2, walls}, half / strips, mix(color, white, 0.15f));
    }
}

// Hangs between two points; every second thing on it is a bulb, the others are pennants.
void drawString(Painter& p, Vec2 from, Vec2 to, float sag, const look::Palette& c) {
    constexpr int count = 13;
    const Color cloths[]{c.pop, c.main, white};
    Vec2 rope[count + 1];
    for (int i = 0; i <= count; ++i) {
        const float t = static_cast<float>(i) / count;
        rope[i] = mix(from, to, t) - Vec2{0, sag * 4 * t * (1 - t)};
    }
    p.line(rope, 5, mix(c.field, c.deep, 0.3f));
    for (int i = 1; i < count; ++i) {
        const Vec2 at = rope[i];
        if (i % 2) {
            p.polygon({at + Vec2{-24, 0}, at + Vec2{24, 0},
                       at + Vec2{4.0f * static_cast<float>(std::sin(Time::now * 1.6 + i)), -52}},
                      mix(cloths[i / 2 % 3], c.field, 0.35f));
            continue;
        }
        const float shine = 0.5f + 0.5f * static_cast<float>(std::sin(Time::now * 2 + i * 1.9));
        p.glow(at - Vec2{0, 18}, {52, 52}, look::sunLight.alpha(0.3f + 0.3f * shine));
        p.circle(at - Vec2{0, 18}, 13, mix(look::sunLight, white, 0.5f));
    }
}

}  // namespace

void drawFair(Painter& p, Rect all, const look::Palette& c) {
    const float ground = all.centre().y - 630;
    p.rect({all.x, ground, all.w, all.top() - ground},
           Paint::vertical({0, ground, 0, all.top() - ground}, c.field, c.sky));
    p.glow({all.x + 790, ground + 560}, {620, 620}, white.alpha(0.5f));
    look::drawCloud(p, {all.x + 150, all.top() - 420}, 260, white.alpha(0.5f));
    look::drawCloud(p, {all.x + 960, all.top() - 560}, 220, white.alpha(0.5f));

    const Color far = mix(c.sky, c.main, 0.28f);
    p.ellipse({all.x + 200, ground}, {420, 190}, far);
    p.ellipse({all.right() - 160, ground}, {460, 150}, mix(far, c.main, 0.08f));
    drawTent(p, {all.x + 110, ground - 10}, 330, mix(c.field, white, 0.45f), mix(c.field, c.main, 0.35f),
             mix(c.pop, c.field, 0.3f));
    drawTent(p, {all.right() - 90, ground - 10}, 380, mix(c.field, white, 0.45f), mix(c.pop, c.field, 0.55f),
             mix(c.main, c.field, 0.3f));

    const float top = all.top() - 318;
    drawString(p, {all.x - 20, top}, {all.right() + 20, top + 16}, 62, c);

    const Rect grass{all.x, all.y, all.w, ground - all.y};
    p.rect(grass, Paint::vertical(grass, mix(c.field, c.main, 0.3f), mix(c.main, c.deep, 0.12f)));
    p.ellipse({all.centre().x, ground - 190}, {470, 74}, mix(c.main, c.deep, 0.3f).alpha(0.35f));
    for (int i = 0; i < 26; ++i) {  // confetti of earlier winners
        const auto n = static_cast<float>(i);
        const Vec2 at{all.x + std::fmod(n * 173 + 40, all.w), ground - 36 - std::fmod(n * 61, 270.0f)};
        p.push(at, n * 47);
        p.roundBox({-12, -4, 24, 8}, 4, (i % 3 ? i % 3 == 1 ? c.pop : white : c.sky).alpha(0.5f));
        p.pop();
    }
}

}  // namespace Tovani::Game::Agile::ZO
