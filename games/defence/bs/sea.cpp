/*
 * Paints the sea, the jellies, the shots and the items from the state passed in and the current
 * time; nothing is kept between frames. Each function paints from back to front, so the order of
 * the calls decides what covers what. Positions are world units, and `seaUnit` converts from
 * screen units where text or insets need it.
 */
#include "games/defence/bs/sea.h"

#include "engine/scene/stage.h"
#include "platform/kit/scenery/band.h"
#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/plants.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Defence::BS {

using namespace engine;

namespace {

constexpr float sandTop = -21.4f;

// Fills the area between a sine-shaped upper edge and a flat bottom. It runs from -13 to 13, a
// little wider than the sea, so no side edge shows within its width.
void drawDune(Painter& p, float top, float bottom, float swell, float phase, const Paint& paint) {
    Band<19>(-13, 13, bottom, [&](float x) {
        return top + swell * std::sin(phase + 0.307f * (x + 13));
    }).fill(p, paint);
}

}  // namespace

void lookAtSea(Camera& camera) {
    // Puts y -26.2 just above the bottom inset whatever the screen's height: at 1920 without an
    // inset, 960 screen units are 22 world units and the centre lies at -4.2.
    camera.object().at(0, -26.2f + (stage().screen().y / 2 - stage().bottomInset) * seaUnit, -10);
}

// Index 0 takes the palette's accent, 1 to 4 the value colours 5 to 8.
Color jellyColor(const look::Palette& c, int index) { return index == 0 ? c.pop : look::valueColor(4 + index); }

void drawSea(Painter& p, const look::Palette& c) {
    const Rect seen = Camera::main()->visible(), water{seen.x, -20, seen.w, seen.top() + 20};
    p.rect(water, Paint::vertical(water, c.sky, mix(c.field, c.main, 0.55f)));
    for (int i = 0; i < 3; ++i) {
        const float x = -2 + 6.5f * i + 0.6f * look::sway(0.4f, i), top = seen.top(), wide = 1.4f + 0.7f * (i % 2);
        drawLightShaft(p, {x, top}, wide, {x - 9, top - 30}, 1 + 2 * wide, white.alpha(0.5f));
    }
    const float now = static_cast<float>(Time::now);
    for (int i = 0; i < 9; ++i) {
        // Two rows of fish, the upper one shifted by 14. Wrapping over 32 units, more than the
        // sea's 24.75, leaves room beyond the edges for the jump back.
        const Vec2 at{comingRound(now * 0.8f + look::scatter(i, 7) + 14 * (i % 2), 32),
                      -6 + 11 * (i % 2) + look::scatter(i, 4, 1) + 0.2f * look::sway(2, i)};
        const Color far = mix(c.field, c.main, 0.45f - 0.25f * (i % 2));
        p.ellipse(at, {0.65f, 0.3f}, far);
        // The tail points left because x grows with time.
        p.polygon({at, at + Vec2{-1.1f, 0.35f}, at + Vec2{-1.1f, -0.35f}}, far);
    }
    drawDune(p, -13.5f, -20, 1.5f, 1, mix(c.field, c.main, 0.66f));
    // The kelp alternates between the sides and gets shorter towards the middle: 13 high at -11.6,
    // then 11.6 high at 10.95. Its roots at -19 are hidden by the dune painted next.
    for (int i = 0; i < 6; ++i)
        drawKelp(p, {(i % 2 ? 1 : -1) * (11.6f - 0.65f * i), -19}, 13 - 1.4f * i, 0.75f, i,
                 mix(c.main, c.deep, 0.06f * (i % 3)));
    drawDune(p, -17.6f, -23, 1, 3.6f, mix(c.main, c.deep, 0.16f));
    p.picture("coral", Vec2{-9.6f, -19.6f}, 4.8f);
    p.picture("coral", Vec2{10.6f, -20.3f}, 3.2f, white, -8);
}

void drawSand(Painter& p, const look::Palette& c) {
    const float bottom = Camera::main()->visible().y;
    // This pale layer goes first; the sand starts 0.6 lower and leaves it visible as a rim.
    drawDune(p, sandTop, sandTop - 2, 0.25f, 0.5f, look::paper);
    drawDune(p, sandTop - 0.6f, bottom, 0.3f, 1.2f,
             Paint::linear({0, sandTop}, mix(look::sand, look::sunLight, 0.35f), {0, bottom},
                           mix(look::sand, c.pop, 0.25f)));
    for (int i = 0; i < 14; ++i)
        p.ellipse(look::scatter(i, {-12, -26, 24, 3.2f}), {0.28f, 0.15f}, look::sunLip.alpha(0.22f));
    p.picture("spiral-shell", Vec2{-10.2f, -23.8f}, 2.2f, white, 12);
    p.picture("anchor", Vec2{10.2f, -23.4f}, 2.8f, white, -14);
}

void drawJelly(Painter& p, const look::Palette& c, const BallController& ball) {
    const Color color = jellyColor(c, ball.color);
    // 1 at the moment of a hit, falling to 0 over 0.12 s: after 0.03 s it is 0.75.
    const float struck = 1 - clamp01(ball.sinceHit / 0.12f), r = ball.radius();
    // Balls fall straight down, so their x gives each one a steady rhythm of its own.
    const int index = static_cast<int>(ball.at.x * 7);
    const float squash = 0.04f * look::sway(3, index) + 0.1f * struck;
    // A pulsing glow warns of a jelly that is getting near the bottom.
    if (ball.at.y < -13) p.glow(ball.at, Vec2{2.2f, 2.2f} * r, look::berry.alpha(0.55f + 0.3f * look::sway(10)));
    // From here to the pop, lengths are in radii; what the body gains in width it loses in height.
    p.push(ball.at, 0, Vec2{1 + squash, 1 - squash} * r);
    // The tentacles come before the body, which covers their upper ends. The middle two are
    // longer.
    for (int i = 0; i < 4; ++i) {
        const float x = -0.57f + 0.38f * i;
        p.line({x, -0.6f}, {x + 0.1f * look::sway(4, index + i), i % 3 ? -1.15f : -1.0f}, 0.24f, look::shaded(color));
    }
    p.roundBox({-1, -0.78f, 2, 1.78f}, {1, 1, 0.42f, 0.42f},
               Paint::radial({0.36f, 0.55f}, 1.2f, mix(look::lit(color), white, 0.5f * struck), color));
    for (float side : {-1.0f, 1.0f}) p.ellipse({0.42f * side, -0.5f}, {0.085f, 0.11f - 0.07f * struck}, look::ink);
    p.pop();
    // The number gets its own scale, free of the squash and shrinking less than the body: from
    // radius 2.5 to 0.75 it goes from 1.01 to 0.485, so it stays readable.
    p.push(ball.at + Vec2{0, 0.2f * r}, 0, Vec2{1, 1} * (seaUnit * (0.26f + 0.3f * r)));
    p.text(std::to_string(ball.number), {}, look::round(96, white));
    p.pop();
}

void drawBubble(Painter& p, Vec2 at, float radius) {
    p.circle(at, radius, Paint::radial(at + Vec2{0.3f, 0.4f} * radius, 1.1f * radius, white, look::valueColor(9)));
}

void drawShot(Painter& p, const BulletController& bullet, int level) {
    // Normalised because a bomb's diagonal directions are longer than 1 and would stretch the
    // wake.
    const Vec2 at = bullet.at, along = bullet.movingDirection.normalized();
    constexpr float radius = bulletRadius * 1.35f;
    if (level <= 1) return drawBubble(p, at, radius);
    constexpr int colors[]{3, 6, 4, 8, 5, 7};
    // Six colours in turn, so level 8 looks like level 2 again. The return above keeps the index
    // from going negative.
    const Color color = look::valueColor(colors[(level - 2) % std::size(colors)]);
    // The wake is 1.6 long at level 2 and stops growing at 4, from level 9 on.
    const Vec2 end = at - along * std::min(4.0f, 0.9f + 0.35f * level), wing = along.perpendicular() * radius;
    p.polygon({at + wing, at - wing, end}, Paint::linear(at, color.alpha(0.7f), end, color.alpha(0.1f)));
    p.circle(at, radius, Paint::radial(at + Vec2{0.3f, 0.4f} * radius, radius, white, color));
}

void drawPearls(Painter& p, Vec2 centre, float radius, int level) {
    const int count = level - 1;
    // Pearls shrink so that a full ring still fits: at radius 3.9 they stay 0.42 up to 24 pearls
    // and are about 0.21 at 49. Levels 0 and 1 draw none, and the `max` keeps the division valid
    // for them.
    const float size = std::min(0.42f, 2.6f * radius / std::max(1, count));
    // Reduced to one turn before it becomes a float, which would grow coarse for a large angle.
    const auto turn = static_cast<float>(std::fmod(Time::now * (120 + 12 * count), 360));
    for (int i = 0; i < count; ++i) {
        const Vec2 at = centre + Vec2{radius, 0}.rotated(turn + 360.0f * i / count);
        p.circle(at, size, Paint::radial(at + Vec2{0.3f, 0.4f} * size, 1.4f * size, white, look::sunLip));
    }
}

void drawItem(Painter& p, const ItemController& item) {
    const float tilt = 12 * look::sway(3, static_cast<int>(item.at.x * 7));
    if (item.itemType == ItemType::COIN) return p.picture("star", item.at, 2 * itemRadius, white, tilt);
    p.circle(item.at, 1.45f, Paint::radial(item.at, 1.45f, white, look::paper));
    p.ring(item.at, 1.45f, 0.24f, look::sun);
    if (item.itemType == ItemType::HIDDEN_GUNS) {
        // Whole-number division is meant here: `i % 2` picks the column and `i / 2` the row of a
        // two by two block.
        for (int i = 0; i < 4; ++i) drawBubble(p, item.at + Vec2{i % 2 - 0.5f, i / 2 - 0.5f} * 0.95f, 0.42f);
        return;
    }
    p.picture(weaponSprites[static_cast<int>(item.itemType) - static_cast<int>(ItemType::MISSILE)], item.at, 2, white,
              tilt);
}

void drawLauncher(Painter& p, BoostUpType type, const BoostUpController& launcher) {
    const Vec2 at = launcher.at;
    if (type == BOMB) return p.picture("bomb", at, 3, white, 150 * launcher.age);
    // The sizes used for hits also set the picture, so both change together.
    const Vec2 size = type == MISSILE ? GameController::missileSize : GameController::laserSize;
    const Rect wake{at.x - size.x / 2, at.y - 7, size.x, 7};
    p.rect(wake, Paint::vertical(wake, white.alpha(0.8f), white.alpha(0)));
    if (type == MISSILE) return p.picture(weaponSprites[MISSILE], at, size.y * 1.3f);
    Vec2 bolt[13];
    // Thirteen points across the full width, alternately up and down; the fast sway makes the bolt
    // flicker. It is stroked twice, a wide yellow line under a thin white one.
    for (int i = 0; i < 13; ++i) bolt[i] = at + Vec2{size.x * (i / 12.0f - 0.5f), (i % 2 - 0.5f) * look::sway(30)};
    p.line(bolt, 0.9f, look::sun);
    p.line(bolt, 0.35f, white);
}

}  // namespace Tovani::Game::Defence::BS
