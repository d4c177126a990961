/*
 * Paints the evening behind the ball, the clouds it lands on and the band of dusk over the top of
 * the view. Nothing is remembered between frames: places come from the visible rectangle, the
 * descent and numbered scatter, so the same input gives the same picture. The manager draws the
 * evening first, the hanging clouds next and the dusk last. The clouds take their geometry from
 * the rules, so they appear where the ball can touch them.
 */
#include "games/agile/esd/evening.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::ESD {

using namespace engine;

// The index sky has to lie below skies, which is also the length of the table of horizons.
void drawEvening(Painter& p, Rect seen, int sky, const look::Palette& c) {
    const Color horizons[skies]{mix(c.field, c.main, 0.35f), mix(c.main, c.sky, 0.4f), mix(c.field, c.sky, 0.3f)};
    const auto [screen, unit] = pushScreenUnits(p, seen);
    // The view moves towards negative y, so descended grows as the ball falls. The extra 400 gives
    // a drifting cloud room to leave the view before it comes round again.
    const float descended = -seen.centre().y / unit, span = screen.h + 400;
    p.rect(screen.grown(20), Paint::vertical(screen, mix(c.sky, c.deep, 0.45f), horizons[sky]));
    look::drawStars(p, {screen.x, -200, screen.w, screen.h / 2 + 200}, 26);
    p.glow({380, 470}, {260, 260}, c.pop.alpha(0.22f));
    p.picture("crescent-moon", Vec2{380, 470}, 170, white.alpha(0.85f));
    // Larger clouds also rise faster, which makes them look nearer: after a descent of 1000 units,
    // sizes 240, 310 and 380 have moved by 150, 230 and 310.
    for (int i = 0; i < 6; ++i) {
        const Vec2 at{(i % 2 ? 1 : -1) * (300 + look::scatter(i, 200)) + 14 * look::sway(0.5f, i),
                      comingRound(i * span / 6 + descended * (0.15f + 0.08f * (i % 3)), span)};
        look::drawCloud(p, at, 240 + 70 * (i % 3), c.field.alpha(0.16f));
    }
    // The town that never comes nearer.
    for (int row = 0; row < 2; ++row) {
        // The second row is darker, lower and flatter, so the first still shows above it.
        const Color land = mix(horizons[sky], c.deep, 0.25f + 0.3f * row);
        for (int i = 0; i < 3; ++i)
            p.ellipse({-480 + 430.0f * i + 150 * row, screen.y - 20.0f * row},
                      {380, 170 + look::scatter(i, 90, row) - 70 * row}, land);
        // Adding 12 * row gives the second row scatter numbers of its own, 12 to 23, so its lights
        // don't repeat the places of the first.
        for (int i = 0; i < 12; ++i)
            p.circle(look::scatter(i + 12 * row, {screen.x, screen.y + 12, screen.w, 110.0f - 50 * row}), 4 + row,
                     c.pop.alpha(0.7f + 0.3f * look::sway(2, i)));
    }
    p.pop();
}

void drawDusk(Painter& p, Rect seen, const look::Palette& c) {
    // The same mix with which drawEvening begins its sky at the top; change both together or the
    // band will stand out.
    const Color dusk = mix(c.sky, c.deep, 0.45f);
    const Rect edge{seen.x - 1, seen.top() - 2.9f, seen.w + 2, 1.1f};
    p.rect(edge, Paint::vertical(edge, dusk.alpha(0.9f), dusk.alpha(0)));
    p.rect({edge.x, edge.top(), edge.w, 2.2f}, dusk.alpha(0.9f));
}

void drawGuideLines(Painter& p, Rect seen) {
    for (float x : {-cloudHorizontalOffset, 0.0f, cloudHorizontalOffset})
        p.line({x, seen.y}, {x, seen.top()}, 0.03f, white);
}

void drawHangingCloud(Painter& p, const ESDCloudController& cloud, const Descent& descent, float zoom,
                      const look::Palette& c) {
    constexpr float bounciness = 0.22f;
    // One half wave in the 0.2 seconds after a landing: at 0.1 seconds the cloud is drawn 0.22
    // lower. The initial contactTime of -100 leaves an untouched cloud at rest. Only the picture
    // sags, while the rules keep the body where it is.
    const float tilt = descent.tilt, sag = std::sin(pi * clamp01((descent.time - cloud.contactTime) / 0.2f));
    const Vec2 body = cloud.body(tilt) - Vec2{0, bounciness * sag};
    const auto hang = [&](Vec2 from, float length) {
        const Vec2 up = from + Vec2{0, length};
        p.line(from, up, 0.035f, Paint::linear(from, look::paper.alpha(0.7f * zoom), up, look::paper.alpha(0)));
    };
    // The ends turn with the cloud, but the strings still go straight up.
    for (float end : {-0.85f, 0.85f}) hang(body + Vec2{end * zoom, 0}.rotated(tilt), 2.6f);
    p.push(body, tilt, {zoom, zoom});
    p.picture(cloud.contactFlag ? "pillow-blushing" : "pillow-white", Vec2{0, -0.17f}, 1.23f);
    for (float side : {-1.0f, 1.0f}) {  // it sleeps until the ball comes
        if (cloud.contactFlag) p.circle({side * 0.25f, -0.1f}, 0.06f, look::ink);
        else p.arc({side * 0.25f, -0.05f}, 0.09f, 0.04f, 200, 340, look::ink2);
        p.ellipse({side * 0.5f, -0.22f}, {0.12f, 0.07f}, c.main.alpha(0.35f));
    }
    if (cloud.contactFlag) p.arc({0, -0.19f}, 0.1f, 0.04f, 200, 340, look::ink);
    p.pop();
    if (descent.dead) return;
    if (cloud.obstacle) {
        const Vec2 at = cloud.obstacleAt(tilt);
        hang(at, 1.6f);
        p.glow(at, {0.75f, 0.75f}, c.main.alpha(0.6f));
        // The number belongs to the cloud for good, so its obstacle keeps the same picture while
        // it passes.
        p.picture(cloud.number % 3 ? "red-paper-lantern" : "mirror-ball", at, 0.85f * zoom, white, tilt / 2);
    }
    if (cloud.coin) {
        const Vec2 at = cloud.coinAt(tilt, descent.time);
        p.glow(at, {0.6f, 0.6f}, c.pop.alpha(0.5f));
        p.picture("coin", at, 0.66f * zoom, white, 60 * descent.time);
    }
}

}  // namespace Tovani::Game::Agile::ESD
