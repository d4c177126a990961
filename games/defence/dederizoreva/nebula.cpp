/*
 * Paints the backdrop and the planet's face from plain shapes, keeping no state between frames:
 * movement comes from `Time::now` alone. The backdrop goes from back to front, with the hollow and
 * its stars first, then cloud rings that each cover the outer part of the last, then sparkles,
 * buildings and a ridge.
 */
#include "games/defence/dederizoreva/nebula.h"

#include "engine/core/time.h"
#include "platform/kit/ridge.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::DederIzoreva {

using namespace engine;

namespace {

// A ring of puffs that creep round an oval, filled outwards until the next ring takes over.
void drawCloudRing(Painter& p, Vec2 oval, float depth, int puffs, float pace, const Paint& paint) {
    constexpr int steps = 10;
    const float wide = 360.0f / puffs, turned = look::wrapped(pace * Time::now, 360);
    // The unit vector is scaled by each half-axis, so `out` widens the oval, and a negative `out`
    // reaches into the hollow.
    const auto at = [oval](float degrees, float out) { return Vec2{1, 0}.rotated(degrees) * (oval + Vec2{out, out}); };
    // `n % puffs` gives the closing puff the offset of puff 0, so start(puffs) is start(0) plus
    // 360 and the ring closes without a gap.
    const auto start = [&](int n) { return turned + wide * (n + look::scatter(n % puffs, 0.5f)); };
    for (int n = 0; n < puffs; ++n) {
        // The extra half degree makes neighbours overlap, which hides the seam. With 17 puffs a
        // typical one spans 21.2 + 0.5 degrees and bulges about 78 units.
        const float from = start(n), to = start(n + 1) + 0.5f, bulge = 3.6f * (to - from);
        // Two corners on the outer edge, then `steps` + 1 points back along the inner one.
        std::array<Vec2, steps + 3> outline{{at(to, depth), at(from, depth)}};
        for (int i = 0; i <= steps; ++i) {
            const float round = pi * i / steps;
            // Cosine along and sine across trace half an ellipse, with points closer together at
            // its steep ends.
            outline[i + 2] = at(mix(from, to, 0.5f - 0.5f * std::cos(round)), -bulge * std::sin(round));
        }
        p.polygon(outline, paint);
    }
}

}  // namespace

void drawNebula(Painter& p, const look::Palette& c, Rect screen) {
    const Rect hollow = Rect::centred({}, {screen.w, 1240});
    p.rect(hollow, Paint::radial({}, 620, rgb(0x3A2378), rgb(0x170C30)));
    look::drawStars(p, hollow, 26);
    const auto glowing = [&](Color above, Color below) {
        return Paint::linear({-200, 800}, above, {200, -800}, below);
    };
    // 1 on a screen 1920 high; taller screens stretch the outer rings upwards and downwards so
    // that the clouds still fill them.
    const float tall = screen.h / 1920;
    drawCloudRing(p, {540, 580}, 190, 17, 1.6f, glowing(rgb(0x3D1D68), rgb(0x63247F)));
    drawCloudRing(p, {590, 680}, 210 * tall, 19, -1.2f, glowing(rgb(0x6E2380), rgb(0xB5308A)));
    drawCloudRing(p, {660, 790 * std::sqrt(tall)}, 290 * tall, 21, 0.9f, glowing(rgb(0xA82A7E), rgb(0xFF5F78)));
    drawCloudRing(p, {740, 900 * tall}, 520, 23, -0.6f, glowing(rgb(0xC2306F), rgb(0xFFB98C)));
    // Keeps sparkles out of the hollow round the planet and out of the top 260 units.
    for (int i = 0; i < 30; ++i)
        if (const Vec2 at = look::scatter(i + 40, screen); at.length() > 560 && at.y < screen.top() - 260)
            p.sparkle(at, 12 + 6 * look::sway(1.6f, i), look::paper.alpha(0.7f));
    p.picture("observatory", Vec2{-400, screen.y + 370}, 360);
    p.picture("dish", Vec2{420, screen.y + 290}, 230, white, 3 * look::sway(0.5f));
    Ridge{screen.y + 170, 56, 900, 700}.draw(p, screen, rgb(0x3B2160), c.deep);
}

// The face is shifted by the gaze and the pupils once more within it, which gives it depth. Glad
// eyes are tested before the blink, so a glad planet doesn't blink.
void drawRingedPlanet(Painter& p, Mood mood, Vec2 gaze) {
    p.picture("planet", Vec2{}, 2.2f);
    p.push(gaze * 0.08f);
    // Shut for 0.12 seconds in every 3.4.
    const bool blinks = look::wrapped(Time::now, 3.4f) < 0.12f;
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 eye{side * 0.34f, 0.2f};
        p.ellipse({side * 0.62f, -0.08f}, {0.15f, 0.1f}, look::berry.alpha(0.4f));
        if (mood == Mood::glad) {
            p.arc(eye - Vec2{0, 0.08f}, 0.16f, 0.08f, 10, 170, look::ink);
        } else if (mood == Mood::hurt || blinks) {
            p.arc(eye + Vec2{0, 0.08f}, 0.16f, 0.08f, 200, 340, look::ink);
        } else {
            p.ellipse(eye, {0.22f, mood == Mood::worried ? 0.29f : 0.25f}, white);
            p.circle(eye + gaze * 0.08f, 0.14f, look::ink);
            p.circle(eye + gaze * 0.08f + Vec2{0.05f, 0.06f}, 0.05f, white);
        }
    }
    if (mood == Mood::glad) p.pie({0, -0.08f}, 0.24f, 180, 360, look::ink);
    else if (mood == Mood::calm) p.arc({0, -0.06f}, 0.17f, 0.07f, 210, 330, look::ink);
    else p.ellipse({0, -0.22f}, {0.11f, 0.13f}, look::ink);
    p.pop();
}

}  // namespace Tovani::Game::DederIzoreva
