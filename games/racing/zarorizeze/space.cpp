/*
 * Paints the backdrop, the planet with its launcher ring, the aiming sight and the missiles.
 * Nothing is kept between calls: movement comes from the clock and from the values passed in, so
 * each function can be called afresh every frame. The sight and the missiles turn rule coordinates
 * into screen units with the factor unit, around the planet at the origin. Later shapes cover
 * earlier ones, so the order of the calls is the order of depth.
 */
#include "games/racing/zarorizeze/space.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::ZarorIzeze {

using namespace engine;

namespace {

// The light falls from the upper right. Craters sit 77 degrees apart at 0.72 of the radius, and
// their sizes repeat after three; the largest reaches 0.88 of the radius and so stays inside the
// rim.
void drawGlobe(Painter& p, Vec2 at, float radius, Color color, int craters) {
    p.circle(at, radius,
             Paint::radial(at + Vec2{0.36f, 0.52f} * radius, 1.6f * radius, look::lit(color), look::shaded(color)));
    for (int i = 0; i < craters; ++i) {
        const Vec2 hole = at + Vec2{0.72f * radius, 0}.rotated(118.0f + 77 * i);
        p.circle(hole, radius * (0.16f - 0.03f * (i % 3)), look::shaded(color).alpha(0.55f));
    }
}

}  // namespace

void drawSpace(Painter& p, Rect screen, const look::Palette& c) {
    // The two halves meet at height 0 in the same middle colour, so no seam shows. The lower one
    // is -screen.y high, which needs a screen that reaches below 0.
    const Rect upper{screen.x, 0, screen.w, screen.top()}, lower{screen.x, screen.y, screen.w, -screen.y};
    const Color middle = mix(c.deep, c.sky, 0.5f);
    p.rect(upper, Paint::vertical(upper, c.deep, middle));
    p.rect(lower, Paint::vertical(lower, middle, mix(c.sky, c.field, 0.45f)));
    look::drawStars(p, screen, 46);
    p.picture("ringed-planet", Vec2{370, screen.top() * 0.4f + 170 + 8 * look::sway(0.7f)}, 210, white.alpha(0.6f));
    drawGlobe(p, {-400, screen.top() * 0.4f + 110 + 6 * look::sway(0.9f, 2)}, 44, mix(c.sky, c.field, 0.45f), 3);

    // One shooting star in 7 seconds. The quotient is below 1 only for the first 0.9 of them, and
    // the sine fades the star in and out over that time. The tail points back along the path.
    const float fallen = look::wrapped(static_cast<float>(Time::now) + 3, 7) / 0.9f;
    if (fallen < 1) {
        const Vec2 head = Vec2{200, screen.top() - 280} + Vec2{-700, -260} * fallen, tail = head + Vec2{170, 63};
        p.line(head, tail, 7, Paint::linear(head, white.alpha(std::sin(pi * fallen)), tail, clear));
    }

    // The moon from which it is all watched.
    const Color dust = mix(c.field, c.sky, 0.3f);
    const Vec2 foot{0, screen.y};
    p.ellipse(foot + Vec2{-380, 60}, {460, 230}, mix(c.field, c.sky, 0.52f));
    p.ellipse(foot + Vec2{420, 40}, {420, 280}, mix(c.field, c.sky, 0.44f));
    // Its centre lies on the lower edge of the screen, so only the upper half shows. The two hills
    // behind it are drawn first and take more of the sky's colour.
    p.ellipse(foot, {860, 220}, Paint::linear(foot + Vec2{0, 220}, c.field, foot, dust));
    // x and y place the crater from the foot of the screen and z is its size. The darker floor is
    // a little smaller and higher than the lit ellipse, which leaves a rim in front.
    for (Vec3 crater : {Vec3{-340, 110, 92}, {60, 56, 64}, {350, 128, 70}, {-90, 164, 40}}) {
        p.ellipse(foot + crater.xy(), Vec2{1.14f, 0.38f} * crater.z, look::lit(c.field));
        p.ellipse(foot + crater.xy() + Vec2{0, 3}, Vec2{1, 0.28f} * crater.z, mix(dust, c.sky, 0.3f));
    }
}

void drawPlanet(Painter& p, int level, float launcherDegrees, Vec2 gaze, float recoil, bool beaten) {
    constexpr Color colors[]{rgb(0x4FD0B8), rgb(0xFF9F8E), rgb(0x7DB8FA), rgb(0xA4D458), rgb(0xCFA0FA)};
    constexpr Color tin = rgb(0xCFC6DC);
    // The colours repeat, so level 6 looks like level 1. The level must be 1 or more, or the index
    // would be negative.
    const Color color = colors[(level - 1) % 5];
    p.glow({}, {260, 260}, color.alpha(0.35f));
    p.push({}, 0, {1 + 0.05f * recoil, 1 - 0.05f * recoil});
    p.ring({}, 130, 40, Paint::linear({90, 120}, look::lit(tin), {-90, -120}, look::shaded(tin)));
    for (int i = 0; i < 8; ++i) {
        // Even places get a coloured arc of 22 degrees that lights up with the recoil, odd ones a
        // dark dot.
        const float at = launcherDegrees + 45.0f * i;
        if (i % 2) p.circle(Vec2{134, 0}.rotated(at), 7, look::ink2);
        else p.arc({}, 134, 18, at - 11, at + 11, mix(rgb(0xF2466E), look::sunLight, recoil));
    }
    drawGlobe(p, {}, 118, color, 4);
    // The face shifts by 20 towards the gaze and the pupils by 9 more, which makes the planet seem
    // to turn its head.
    const Vec2 face = gaze * 20;
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 eye = face + Vec2{33 * side, 12};
        if (beaten) {
            p.arc(eye, 16, 8, 200, 340, look::ink);
            continue;
        }
        p.ellipse(eye, {23, 26}, look::white);
        p.circle(eye + gaze * 9, 12, look::ink);
        p.line(eye + Vec2{-16 * side, 25}, eye + Vec2{18 * side, 36}, 9, look::ink);
    }
    // The mouth is 6 high at rest and 17 at a shot, and it stays open when the planet is beaten.
    p.ellipse(face + Vec2{0, -36}, {16 - 2 * recoil, 6 + 11 * (beaten ? 1 : recoil)}, look::ink);
    p.pop();
}

void drawSight(Painter& p, Vec2 aim, float charged, const look::Palette& c) {
    const Vec2 spot = aim * (PlayerController::orbitRadius * unit);
    const Color red = look::lit(c.main);
    // Six dots, from 0.42 to 0.82 of the way to the orbit.
    for (float share = 0.42f; share < 0.85f; share += 0.08f) p.circle(spot * share, 8, red);
    p.circle(spot, 42, c.main.alpha(0.6f));
    // The ring shrinks from 84 to 42 and closes on the disc just as the missile is due.
    p.ring(spot, mix(84.0f, 42.0f, charged), 8, red);
}

void drawMissile(Painter& p, const MissileController& missile, const look::Palette& c) {
    const Vec2 nose = missile.position * unit;
    // Falls from 1 to 0 while the missile is stuck, and is 0 in flight. It drives both the
    // countdown arc and the shaking.
    const float left = missile.stuck.value_or(0) / missile.stuckSeconds;
    if (missile.stuck) {
        p.glow(nose, {80, 80}, c.main.alpha(0.7f + 0.3f * look::sway(16)));
        p.arc(nose, 42, 9, 90, 90 + 360 * left, c.main);
    }
    // The nose is the origin and the body lies on the negative x side, so the tip stays in place
    // while a stuck missile shakes. The cube makes the shaking die quickly: 14 degrees at first,
    // 1.75 at half time.
    p.push(nose, angleOf(missile.moveDirection) + (missile.stuck ? 14 * left * left * left * look::sway(40) : 0));
    if (!missile.stuck) {
        // The streak starts 80 behind the nose and must not reach back past the planet's centre.
        // With the nose 152 out it is 72 long; closer than 80 there is none.
        const float way = std::min(nose.length() - 80, 230.0f);
        if (way > 0)
            p.line({-80, 0}, {-80 - way, 0}, 16, Paint::linear({-80, 0}, white.alpha(0.5f), {-80 - way, 0}, clear));
        p.ellipse({-86, 0}, {30 + 6 * look::sway(50), 13}, c.pop);
    }
    p.polygon({{-36, 0}, {-62, 30}, {-78, 30}, {-66, 0}, {-78, -30}, {-62, -30}}, c.main);
    p.roundBox({-72, -16, 62, 32}, {8, 0, 0, 8}, Paint::linear({0, 8}, look::white, {0, -16}, rgb(0xCFC6DC)));
    p.roundBox({-16, -16, 28, 32}, {0, 16, 16, 0}, c.main);
    p.circle({-34, 0}, 7, c.sky);
    p.pop();
}

}  // namespace Tovani::Game::ZarorIzeze
