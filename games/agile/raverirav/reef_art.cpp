/*
 * Draws the reef from shapes, apart from game state: what changes comes in as arguments, and only
 * swaying and bubbles move by themselves. Ring, cannon and pearl take their sizes from the
 * constants of the rules times `unit`, so that what is seen matches what is hit. They are drawn
 * around the origin, where the cannon stands.
 */
#include "games/agile/raverirav/reef_art.h"

#include <algorithm>
#include <array>

#include "engine/core/time.h"
#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/motes.h"
#include "platform/look/aim_dots.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::RaverIrav {

using namespace engine;

namespace {

// A stem with arms that bend upwards, like antlers.
void drawCoral(Painter& p, Vec2 foot, float height, float lean, Color color) {
    // In shares of the height, from the foot. The fourth arm starts on the second one, which makes
    // a fork.
    constexpr Vec2 arms[][3]{{{0, 0}, {0.02f, 0.6f}, {-0.02f, 1}},
                             {{0, 0.34f}, {-0.26f, 0.5f}, {-0.3f, 0.84f}},
                             {{0, 0.42f}, {0.27f, 0.56f}, {0.32f, 0.8f}},
                             {{-0.2f, 0.46f}, {-0.42f, 0.48f}, {-0.5f, 0.62f}},
                             {{0.02f, 0.7f}, {0.14f, 0.82f}, {0.17f, 0.98f}}};
    const Paint paint = Paint::linear(foot, color, foot + Vec2{0, height}, mix(color, white, 0.2f));
    for (auto& arm : arms) {
        std::array<Vec2, 3> bent;
        // The lean grows with height, so the foot stays put and the tip moves by all of it. With
        // height 230 and lean 20 the tip lies at x = -4.6 + 20 = 15.4.
        std::ranges::transform(arm, bent.begin(), [&](Vec2 at) { return foot + at * height + Vec2{lean * at.y, 0}; });
        p.line(bent, height * 0.13f, paint);
    }
}

void drawSponges(Painter& p, float height, Color color) {
    // The tallest tube comes last, to stand in front of the other two.
    for (const Vec2 top : {Vec2{-27, height * 0.72f}, Vec2{26, height * 0.82f}, Vec2{0, height}}) {
        p.line({top.x * 0.4f, 0}, top, 24, Paint::linear({}, look::shaded(color), top, color));
        p.ellipse(top + Vec2{0, 2}, {8, 5}, look::shaded(look::shaded(color)));
    }
}

void drawFan(Painter& p, float height, Color color) {
    // The outer ribs come first, so that the middle ones lie over them.
    for (float turn : {60.0f, 120.0f, 80.0f, 100.0f}) {
        const Vec2 tip = Vec2{height, 0}.rotated(turn);
        p.line({}, tip, 32, Paint::radial({}, height + 16, look::shaded(color), color));
        p.line({}, tip, 5, look::lit(color));
    }
}

}  // namespace

void drawWater(Painter& p, Rect all, Color water, float light, const look::Palette& c) {
    const Color top = mix(mix(water, rgb(0x6FC3E8), 0.22f), c.main, 0.18f * light),
                low = mix(mix(water, c.deep, 0.55f), c.field, 0.35f * light);
    p.rect(all, Paint::vertical(all, top, low));
    for (int i = 0; i < 4; ++i) {  // sunbeams
        const auto n = static_cast<float>(i);
        // Each beam drifts by up to 30 or so about its own place, while its lower end stays 280 to
        // the left.
        const float x = all.x + 120 + n * 290 + 30 * look::sway(0.3f, i), wide = 60 + 22 * n;
        drawLightShaft(p, {x, all.top()}, wide, {x - 280, all.top() - 1050}, wide * 2.4f + 40,
                       white.alpha(0.06f + 0.08f * light));
    }
    const float ground = all.centre().y - 790;
    // Light pulls the far ground towards the field colour; the near one feels it only through
    // `low`, and so stands out darker.
    const Color far = mix(low, c.field, 0.3f + 0.4f * light), near = mix(low, c.deep, 0.4f);
    p.ellipse({all.x + 220, ground - 30}, {460, 150}, far);
    p.ellipse({all.right() - 160, ground - 40}, {430, 210}, mix(far, low, 0.3f));
    drawCoral(p, {all.x + 120, ground + 70}, 230, 20, mix(far, c.pop, 0.16f + 0.4f * light));
    drawCoral(p, {all.right() - 110, ground + 130}, 260, -30, mix(far, c.main, 0.14f + 0.4f * light));
    drawCoral(p, {all.right() - 330, ground + 100}, 150, 10, mix(far, look::berry, 0.2f + 0.3f * light));
    // On areas less than 1760 high, `ground - 90` falls below the lower border, and the height
    // would turn negative.
    p.rect({all.x, all.y, all.w, std::max(0.0f, ground - 90 - all.y)}, near);
    p.ellipse({all.centre().x - 200, ground - 100}, {620, 90}, near);
    p.ellipse({all.centre().x + 420, ground - 110}, {420, 130}, near);
    drawBubbles(p, all, {.count = 12, .radius = 22, .speed = 100, .color = white.alpha(0.16f + 0.2f * light)});
}

// The rock is the wall that a pearl strikes; what lives on it grows outwards, and keeps clear of the gap.
void drawRing(Painter& p, const RingShape& shape, float degrees, const look::Palette& c) {
    constexpr int corners = 34, colonies = 23;
    constexpr float half = Ring::thickness * unit / 2;
    // Runs along the rock from one edge of the gap to the other: with a gap of 74 degrees, share 0
    // is 37 and share 1 is 323.
    const auto angle = [&](float share) { return shape.gap / 2 + (360 - shape.gap) * share; };
    // The radius takes the angle without `degrees`, because the waves turn along with the ring.
    // Ring::meets() measures in the same way, and the two have to agree.
    const auto place = [&](float share, float out) {
        return Vec2{shape.radius(angle(share)) * unit + out, 0}.rotated(angle(share) + degrees);
    };
    const auto colony = [](int i) {
        // Shares stay between 0.035 and about 0.95 as long as scatter gives 0 to 0.6, which keeps
        // growth away from the gap.
        return 0.035f + 0.93f * (static_cast<float>(i) + look::scatter(i, 0.6f)) / colonies;
    };
    const Color colors[]{look::valueColor(5), look::valueColor(4), c.pop, look::valueColor(6), c.main};
    for (int i = 0; i < colonies; ++i) {
        // Turned so that local up points away from the centre: at the top, 90 degrees, the turn is
        // 0. The foot, 8 out from the middle line, vanishes under the rock drawn later.
        p.push(place(colony(i), 8), angle(colony(i)) + degrees - 90 + 4 * look::sway(1.4f, i));
        const float height = 76 + look::scatter(i, 34, 1);
        // Kinds repeat every four: coral, sponges, coral, fan. Colours repeat every five, so the
        // same pair returns only after twenty colonies.
        if (i % 4 == 1) drawSponges(p, height - 8, colors[i % 5]);
        else if (i % 4 == 3) drawFan(p, height - 14, colors[i % 5]);
        else drawCoral(p, {}, height + 8, look::scatter(i, 30, 2) - 15, colors[i % 5]);
        p.pop();
    }

    // One closed loop: 34 points along the outside, one cap, 34 back along the inside, and the
    // other cap. The inner ones are filled in from behind, from index 68 down to 35, so that the
    // outline doesn't cross itself.
    std::array<Vec2, 2 * corners + 2> outline;
    for (size_t i = 0; i < corners; ++i) {
        const float share = static_cast<float>(i) / (corners - 1), rough = look::scatter(static_cast<int>(i), 1.0f);
        outline[i] = place(share, half - 8 + 20 * rough);
        outline[2 * corners - i] = place(share, -half - 7 + 14 * std::fmod(3 * rough, 1.0f));
    }
    // Reaches into the gap by about 4.6 degrees, some 31 units at the ring's radius. That is close
    // to half the thickness, which meets() also grants the ends.
    outline[corners] = place(1.016f, 0);
    outline.back() = place(-0.016f, 0);
    const Path rock = Path::rounded(outline, 10);
    const Color stone = mix(look::sand, look::ink2, 0.25f);
    // The same rock in dark, 14 lower, gives it a rim. Neither this shift nor the gradient below
    // turns with the ring, so the light keeps coming from the upper right.
    p.push({0, -14});
    p.fill(rock, mix(look::shaded(stone), c.deep, 0.35f));
    p.pop();
    p.fill(rock, Paint::linear({300, 400}, look::lit(stone), {-300, -400}, mix(stone, look::ink2, 0.3f)));
    for (int i = 0; i < colonies; ++i) {  // pits, and coral that creeps over the rock
        const Vec2 at = place(colony(i), look::scatter(i, 28, 3) - 14);
        // Every third colony spreads three dots of coral around its place; the others leave a pit.
        if (i % 3) {
            p.circle(at, 5 + look::scatter(i, 6, 2), look::shaded(stone).alpha(0.7f));
            continue;
        }
        for (int k = 0; k < 3; ++k)
            p.circle(at + Vec2{12, 0}.rotated(degrees + 120.0f * static_cast<float>(k + i)),
                     14 - 2.0f * static_cast<float>(k), mix(colors[(i + 1) % 5], white, 0.12f * static_cast<float>(k)));
    }
}

void drawCannon(Painter& p, float degrees, float kick, Color aim, const look::Palette& c) {
    p.push({}, degrees);
    // Drawn before the recoil is applied, so the dots stay still during a shot. They end at about
    // 333, just short of the innermost rock: (2.05 - 0.13 - 0.17) * 192 = 336.
    look::drawAimDots(p, {Cannon::CannonPoint * unit + 8, 0}, {Cannon::CannonPoint * unit + 160, 0}, {4, 10, aim});
    p.push({-18 * kick, 0});
    const Color dark = mix(c.pop, c.deep, 0.3f);
    p.polygon({{40, -56}, {40, 56}, {162, 40}, {162, -40}}, dark);
    // Leaves a strip of the dark shape free along the lower edge, as its shaded side.
    p.polygon({{40, -40}, {40, 56}, {162, 40}, {162, -28}}, c.pop);
    p.roundBox({146, -50, 32, 100}, 14, mix(c.pop, white, 0.35f));
    p.pop();
    p.pop();
}

void drawPearl(Painter& p, const Ball& ball) {
    const Vec2 at = ball.at * unit;
    constexpr float radius = Ball::radius * unit;
    // The tail must not reach back past the muzzle. A ball just fired is as far out as
    // CannonPoint, so its tail is 1 long; after that it grows to at most 170.
    const Vec2 tail = at - ball.way * std::min(170.0f, at.length() - Cannon::CannonPoint * unit + 1);
    p.line(tail, at, radius, white.alpha(0.22f));
    p.glow(at, {84, 84}, white.alpha(0.45f));
    p.circle(at, radius, Paint::radial(at + Vec2{8, 10}, radius * 1.4f, white, rgb(0xE9D9F2)));
}

}  // namespace Tovani::Game::Agile::RaverIrav
