/*
 * Keeps and draws two timed effects, the bursting of columns and a bolt of lightning. Loading one
 * stores only its place and the moment it began. The draw methods work out every position and
 * brightness from the age, so no update between frames is needed and drawing changes nothing.
 */
#include "games/crackpot/rb/effect_control.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Crackpot::RB {

using namespace engine;

// The slots form a ring of 20: a 21st burst takes the place of the first, so finished ones need no
// removal.
void EffectControl::LoadEffect(Vec2 gap, float halfGap) {
    listParticle[indexBlue] = {gap, halfGap, look::Stamp::now()};
    indexBlue = (indexBlue + 1) % listParticle.size();
}

void EffectControl::LoadLightningEffect(Vec2 at) {
    target = at;
    struck.mark();
}

// The clamp holds full brightness until struck.left(0.9) drops below 0.4, as 2.5 * 0.4 = 1.
float EffectControl::flash() const { return clamp01(2.5f * struck.left(0.9f)); }

void EffectControl::drawExplosions(Painter& p, const look::Palette& c, Rect air) const {
    const Color glazes[]{c.main, c.lit(), c.pop, c.shaded(), look::paper, c.main, c.shaded()};
    for (const auto& [gap, halfGap, began] : listParticle) {
        const float age = began.since(), left = began.left(1.1f);
        if (left <= 0) continue;
        if (age < 0.35f)
            p.ring(gap, 80 + 420 * ease::outCubic(age / 0.35f), 44 * began.left(0.35f), look::sunLight.alpha(0.8f));
        // Four pieces make a row, one for each pairing of above or below the gap with left or
        // right. Piece 7 is in row 1, above and to the right, and starts at halfGap + 98 from the
        // middle of the gap.
        for (int i = 0; i < 72; ++i) {
            const float side = i % 2 ? 1 : -1, across = (i / 2 % 2 ? 1 : -1) * (20 + look::scatter(i, 40));
            const Vec2 from = gap + Vec2{across, side * (halfGap + 30 + 68.0f * (i / 4))};
            if (!air.contains(from)) continue;
            const Vec2 speed{across * 7 + look::scatter(i, 700, 1) - 200, side * 200 + look::scatter(i, 500, 2)};
            // The last term is the fall: at age 0.5 it takes 275 units off the height.
            const Vec2 at = from + speed * age - Vec2{0, 1100 * age * age};
            p.push(at, i * 47 + age * speed.x, Vec2{1, 1} * (0.7f + look::scatter(i, 0.5f, 3)) * clamp01(left * 1.6f));
            p.polygon({{-46, -30}, {10, -44}, {50, -4}, {18, 42}, {-34, 28}}, glazes[i % 7]);
            p.polygon({{50, -4}, {18, 42}, {-34, 28}, {12, 16}}, look::lit(glazes[i % 7]));
            p.pop();
            if (i % 3 == 0) p.sparkle(from + speed.rotated(40) * age * 1.2f, 34 * left, i % 2 ? look::sunLight : ember);
        }
    }
}

void EffectControl::drawLightning(Painter& p, Rect all) const {
    if (flash() <= 0) return;
    std::array<Vec2, 9> bolt;
    // The whole number changes nine times per unit of age, and with it the seeds of the bends, so
    // the bolt jumps between shapes.
    const int flicker = static_cast<int>(struck.since() * 9);
    for (int i = 0; i < 9; ++i) {
        // The last point gets no stray, so the bolt ends exactly on the target.
        const float stray = i == 8 ? 0 : (i % 2 ? 1 : -1) * (20 + look::scatter(i + flicker * 5, 60));
        bolt[i] = mix(Vec2{target.x + 190, all.top() - 200}, target, i / 8.0f) + Vec2{stray, 0};
    }
    if (struck.since() < 0.2f) p.rect(all, look::paper.alpha(0.6f * struck.left(0.2f)));
    p.glow(target, {240, 240}, look::sunLight.alpha(0.8f * flash()));
    p.line(bolt, 34 * flash(), look::sun);
    p.line(bolt, 15 * flash(), white);
}

}  // namespace Tovani::Game::Crackpot::RB
