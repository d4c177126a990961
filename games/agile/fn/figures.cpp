/*
 * Draws the runner, the figures on the roofs and the coins from the values passed in, keeping no
 * state between calls. Movement comes from the pose or from the time since a stamp such as diedAt
 * or takenAt. Parts are painted back to front, and each push needs its pop on the way out, early
 * returns included.
 */
#include "games/agile/fn/figures.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::FN {

using namespace engine;

void drawNinja(Painter& p, const NinjaPose& pose) {
    constexpr Color suit = rgb(0x5A49A6), blade = rgb(0xC8F07A);
    const float swing = std::sin(pose.stride), bob = 0.06f * std::fabs(swing);
    // From the tip inwards, so nearer rings overlap farther ones; the radius is 0.19 at the middle
    // ring and 0.142 at both ends.
    for (int i = 4; i >= 0 && pose.ringedTail; --i)
        p.circle({-0.3f - 0.12f * i, 0.42f + bob + 0.02f * i * i + 0.02f * i * swing},
                 0.19f - 0.012f * (i - 2) * (i - 2), i % 2 ? look::ink : rgb(0xCFC6DC));
    // The legs swing in opposition, and a foot lifts only while it is on the forward side.
    for (float side : {-1.0f, 1.0f})
        p.line({side * 0.12f, 0.4f}, {side * (0.14f + 0.26f * swing), 0.1f + 0.08f * std::max(0.0f, side * swing)},
               0.24f, side < 0 ? look::shaded(suit) : suit);
    p.push({0, bob});
    p.roundBox({-0.33f, 0.26f, 0.66f, 0.66f}, 0.26f, Paint::linear({0.3f, 0.9f}, look::lit(suit), {0, 0.3f}, suit));
    p.line({-0.28f, 0.72f}, {0.28f, 0.72f}, 0.2f, look::berry);
    p.picture(pose.face, Vec2{0.04f, 1.2f}, 1.2f, white, -5 * swing);
    const bool slashing = pose.slash < 1;
    // The blade is down after 40% of the slash and stays there while the crescent fades.
    p.push({0.3f, 0.52f}, slashing ? mix(80.0f, -35.0f, smoothstep(0, 0.4f, pose.slash)) : 24 + 8 * swing);
    p.ellipse({0.46f, 0}, {0.42f, 0.11f}, blade);
    p.line({0, 0}, {0.7f, 0}, 0.035f, look::leafLip);
    p.circle({}, 0.12f, rgb(0xCFC6DC));
    p.pop();
    p.pop();
    if (!slashing) return;
    // Points 0 to 10 form the outer arc and 11 to 19 the inner one, running back. The inner arc is
    // 0.59 away at the middle when the slash starts, almost nothing at the tips, and meets the
    // outer one as slash nears 1.
    Vec2 crescent[20];
    for (int i = 0; i < 11; ++i) {
        const float a = toRadians(-75.0f + 15 * i), from = 0.26f;
        crescent[i] = {0.5f + 1.5f * std::cos(a), 0.8f + std::sin(a)};
        if (i > 0 && i < 10) crescent[20 - i] = crescent[i] - Vec2{0.8f * (std::cos(a) - from) * (1 - pose.slash), 0};
    }
    p.polygon(crescent, mix(white, blade, pose.slash).alpha(1 - pose.slash * pose.slash));
}

void drawObstacle(Painter& p, const FNObstacleController& obstacle, float time, bool inReach, float attack) {
    const float gone = obstacle.isDied() ? time - obstacle.diedAt : 0;
    const Vec2 feet = obstacle.position;
    if (!obstacle.isAttackable) {
        p.glow(feet + Vec2{0, 0.9f}, {1.3f, 1.3f}, rgb(0xFFBDC6, 0.4f));
        p.push(feet, -35 * clamp01(gone * 6) + 3 * look::sway(4));
        p.picture("gown", Vec2{0, 0.45f}, 0.95f);
        p.picture("princess", Vec2{0, 1.22f}, 1.1f);
        p.pop();
        return p.picture(obstacle.isDied() ? "broken-heart" : "red-heart", feet + Vec2{0, 2.1f + 0.08f * look::sway(5)},
                         0.5f);
    }
    const Rect whole = Rect::centred({0, 1.2f}, obstacle.drawn);
    if (obstacle.isDied()) {
        // The lower 36% stays standing while the rest flies off spinning. That piece peaks after
        // about 0.31 seconds, starts to fade at 0.29 and is gone at 0.57.
        constexpr float cut = 0.36f;
        p.push(feet);
        p.pictureRegion("dummy", {0, 0, 1, cut}, {whole.x, whole.y, whole.w, whole.h * cut});
        p.push({9 * gone, 1.6f + 10 * gone - 16 * gone * gone}, -600 * gone);
        p.pictureRegion("dummy", {0, cut, 1, 1 - cut}, Rect::centred({}, {whole.w, whole.h * (1 - cut)}),
                        white.alpha(clamp01(2 - 3.5f * gone)));
        p.pop();
        return p.pop();
    }
    if (inReach) p.glow(feet + Vec2{0, 1.2f}, {1.9f, 1.9f}, white.alpha(0.8f));
    const float lean = obstacle.chasing ? -20 : inReach ? 12 : 4 * look::sway(6);
    // The sine is zero at both ends, so an attack of 1 means no strike at all.
    p.push(feet, lean + (obstacle.chasing ? -40 : 40) * std::sin(attack * pi), {obstacle.chasing ? -1.0f : 1.0f, 1});
    p.picture("dummy", whole);
    p.pop();
}

void drawCoin(Painter& p, const FNCoinController& coin, float time) {
    const float flown = coin.takenAt == never ? 0 : (time - coin.takenAt) / 0.5f;
    if (flown >= 1) return;
    const Vec2 at = coin.position(time) + Vec2{0, 10 * flown};
    p.glow(at, {0.9f, 0.9f}, look::sunLight.alpha(0.5f));
    // The width never falls below a fifth, or the turning coin would vanish edge on.
    p.push(at, 0, {std::max(0.2f, std::fabs(std::cos(toRadians(120 * time)))), 1});
    p.picture("coin", Vec2{}, 0.9f);
    p.pop();
}

}  // namespace Tovani::Game::Agile::FN
