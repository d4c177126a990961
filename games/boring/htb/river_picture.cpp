/*
 * Paints the river around the state of a River without changing it. GameManager calls the parts
 * from back to front: water, driftwood, shores and stakes, then the bear. Things along the banks
 * are placed by world height and varied by index, so they keep their look while the view moves
 * down. The foam, falls and stakes read the river's clock, state and ball, while gentle swaying
 * comes from `sway`.
 */
#include "games/boring/htb/river_picture.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::HTB {

using namespace engine;

namespace {

using look::scatter, look::sway;

constexpr Color timber = rgb(0xB5683A);

/// Each place down the river, `apart` from the next, that may be in sight; `depth` below 1 passes more slowly.
void alongRiver(Rect seen, float apart, auto draw, float depth = 1) {
    // At depth 1 this is 0 and things stay fixed in the world. At 0.6, a view whose top has gone
    // down to -10 has a lag of -4, so things have passed by only 6.
    const float lag = seen.top() * (1 - depth);
    // In heights the bounds are 1.5 below the upper edge of the view and 1 below the lower edge.
    eachRepeat(20 - seen.top() + lag + 1.5f, 21 - seen.y + lag, apart,
               [&](int i, float down) { draw(i, 20 - down + lag); });
}

// From one bank out to a winding edge, about `reach` into the river.
void drawShallows(Painter& p, Rect seen, float side, float reach, Color color) {
    constexpr int steps = 40;
    // Two corners on the bank, then 41 points of the winding edge from top to bottom, so the
    // outline closes without crossing itself.
    Vec2 outline[steps + 3]{{side * (bank + 0.2f), seen.y - 0.2f}, {side * (bank + 0.2f), seen.top() - 2}};
    for (int i = 0; i <= steps; ++i) {
        const float y = mix(seen.top() - 2, seen.y - 0.2f, static_cast<float>(i) / steps);
        // Depends on the world height, so the bends stay in place as the view moves; `reach`
        // shifts the second wave, so the layers do not run parallel.
        const float winding = 0.42f * side * std::sin(y * 0.7f) + 0.12f * std::sin(y * 1.9f + reach * 4);
        outline[i + 2] = {side * (bank - reach * (1 + winding)), y};
    }
    p.polygon(outline, color);
}

// Where the river comes from; the origin lies on the dam.
void drawMountains(Painter& p, const look::Palette& c) {
    const Rect sky{-4, 0, 8, 2.6f};
    p.rect(sky, Paint::vertical(sky, c.field, look::paper));
    p.circle({1.75f, 1.15f}, 0.5f, look::sunLight);
    p.picture("river-peak", Vec2{-1.9f, 1.05f}, 1.7f);
    p.picture("river-peak", Vec2{2.5f, 0.9f}, 1.4f);
    p.picture("river-peak", Vec2{0.3f, 0.6f}, 0.8f, white.alpha(0.6f));
    p.rect({-4, 0, 8, 0.34f}, mix(c.field, c.main, 0.6f));
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i < 6; ++i) {
            // The 7 gives the firs on the right other heights than those on the left.
            const float height = 0.44f + 0.04f * i + scatter(i + (side > 0 ? 7 : 0), 0.16f);
            p.picture("river-fir", Vec2{side * (1.3f + 0.44f * i), 0.1f + height * 0.42f}, height, white,
                      sway(1.2f, i));
        }
}

// The tips lie on y = 0 and point up.
void drawStakes(Painter& p, const look::Palette& c, float alarm) {
    const Color color = mix(c.pop, look::berry, 0.3f + 0.7f * alarm);
    if (alarm > 0)
        p.rect({-bank, -0.4f, 2 * bank, 1.6f},
               Paint::linear({0, -0.4f}, c.pop.alpha(0.7f * alarm), {0, 1.2f}, c.pop.alpha(0)));
    for (int i = 0; i < 13; ++i) {
        // Thirteen stakes, centred on 0, from -2.88 to 2.88.
        const float x = 0.48f * (i - 6);
        p.circle({x + 0.24f, -0.3f}, 0.17f + 0.04f * look::sway(6, i), white.alpha(0.85f));
        p.polygon({{x - 0.2f, -0.42f}, {x, 0.03f}, {x + 0.2f, -0.42f}}, color);
        // Covers the right half of the stake with a lighter colour, as if lit from that side.
        p.polygon({{x, -0.42f}, {x, 0.03f}, {x + 0.2f, -0.42f}}, look::lit(color));
    }
    p.roundBox({-4, -0.74f, 8, 0.38f}, 0.1f, look::shaded(timber));
    p.roundBox({-4, -0.66f, 8, 0.22f}, 0.1f, Paint::linear({0, -0.44f}, timber, {0, -0.66f}, look::lit(timber)));
    for (int i = -2; i <= 2; ++i)
        for (float x : {-0.05f, 0.05f}) p.line({1.44f * i + x, -0.72f}, {1.44f * i + x, -0.39f}, 0.08f, look::sand);
}

}  // namespace

void drawWater(Painter& p, const look::Palette& c, Rect seen) {
    // Ends 2 below the upper edge of the view, and the shallows end at the same height.
    const Rect water{seen.x, seen.y - 0.2f, seen.w, seen.h - 1.8f};
    p.rect(water, Paint::vertical(water, mix(c.main, c.deep, 0.42f), mix(c.main, c.deep, 0.88f)));
    for (float side : {-1.0f, 1.0f}) {
        // The widest and faintest goes first, so each narrower one lies over it and the water
        // brightens towards the bank.
        drawShallows(p, seen, side, 1.55f, c.main.alpha(0.3f));
        drawShallows(p, seen, side, 0.9f, c.main.alpha(0.7f));
        drawShallows(p, seen, side, 0.4f, c.field.alpha(0.7f));
        alongRiver(seen, 0.5f, [&](int i, float y) {
            const float size = 0.07f + scatter(i, 0.12f, 2);
            p.ellipse({side * (bank - 0.2f - scatter(i + (side > 0 ? 50 : 0), 0.9f)), y}, {size * 1.3f, size},
                      (i % 3 ? c.deep : c.sky).alpha(0.18f));
        });
    }
    // A depth of 0.6 lets the salmon pass more slowly than the surface, as if they swam deep down.
    alongRiver(
        seen, 2.9f,
        [&](int shoal, float y) {
            for (int i = 0; i < 3; ++i) {
                // The sway depends on the shoal alone, so its three fish drift together, while
                // each beats at its own phase below.
                const Vec2 at{scatter(shoal, 3) - 1.9f + 0.42f * i + 0.2f * sway(0.9f, shoal),
                              y - 0.4f * (i % 2) - 0.12f * i};
                p.picture("river-salmon", at, 0.36f, shoal % 2 ? c.field.alpha(0.25f) : c.deep.alpha(0.5f),
                          90 + 12 * sway(5, i + shoal));
            }
        },
        0.6f);
    alongRiver(seen, 0.6f, [&](int i, float y) {
        const Vec2 at{scatter(i, 4.8f) - 2.4f + 0.08f * sway(1.5f, i), y + 0.3f};
        const float wide = 0.3f + scatter(i, 0.3f, 1);
        p.arc(at, wide, 0.045f, 235, 305, c.sky.alpha(0.24f + 0.12f * sway(2, i)));
        // Every third glint sparkles, and only during the positive half of its sway.
        if (i % 3 == 0) p.sparkle(at + Vec2{wide, 0}, 0.13f * std::max(0.0f, sway(2.4f, i)), white.alpha(0.8f));
    });
}

void drawDriftwood(Painter& p, const look::Palette& c, const River& river) {
    // All the foam is drawn before any log, or the foam of one block would cover the log beside
    // it.
    for (bool foam : {true, false}) {
        // Far from any block, so the first one is drawn.
        Vec2 last{99, 0};
        for (const Block& block : river.blocks) {
            // Measured from the last block drawn, not the last one laid, so a dense drag still
            // shows a log at regular distances. Both passes go through the same order and so skip
            // the same blocks.
            if (distance(block.at, last) < blockRadius * 1.3f) continue;  // it lies under its neighbour
            last = block.at;
            const float age = river.clock - block.laidAt, spread = clamp01(age / 0.6f);
            // A log springs from half its size to full size in 0.16 s.
            const float radius = (blockRadius + 0.04f) * mix(0.5f, 1.0f, ease::outBack(clamp01(age / 0.16f)));
            if (!foam) p.picture("river-log", block.at, 2 * radius);
            else p.circle(block.at - Vec2{0, 0.03f}, radius + 0.06f + 0.015f * std::sin(age * 6), c.sky);
            if (foam && spread < 1) p.ring(block.at, radius + 0.4f * spread, 0.04f, white.alpha(0.5f * (1 - spread)));
        }
    }
}

void drawShores(Painter& p, const look::Palette& c, Rect seen, const River& river) {
    for (float side : {-1.0f, 1.0f}) {
        p.rect(Rect::centred({side * (bank + 0.45f), seen.centre().y}, {0.7f, seen.h + 0.4f}),
               mix(look::leaf, c.deep, 0.5f));
        alongRiver(seen, 0.5f, [&](int i, float y) {
            p.circle({side * (bank + 0.14f), y}, 0.24f + 0.03f * sway(4, i), white.alpha(0.9f));
        });
        alongRiver(seen, 0.56f, [&](int i, float y) {
            // The picture's centre moves out with its size, so larger boulders grow away from the
            // river and not into it.
            const float size = 0.66f + scatter(i + (side > 0 ? 3 : 0), 0.3f);
            p.picture("river-boulder", Vec2{side * (bank - 0.04f + size * 0.56f), y}, size, white,
                      scatter(i, 50, 1) - 25);
        });
        alongRiver(seen, 1.15f, [&](int i, float y) {
            // Five places make a round: reeds at 0, a small thing at 3 and firs at the rest. The 2
            // shifts the right bank, so the banks do not mirror each other.
            const int which = i + (side > 0 ? 2 : 0);
            if (which % 5 == 0)
                p.picture("river-reeds", Vec2{side * (bank + 0.1f), y}, 1.05f, white, side * 10 + 4 * sway(2, i));
            else if (which % 5 == 3)
                p.picture(which % 2 ? "mushroom" : "honey-pot", Vec2{side * (bank + 0.3f), y}, 0.58f);
            else
                p.picture("river-fir", Vec2{side * (bank + 0.48f), y}, 1.6f + scatter(i, 0.4f), white,
                          1.5f * sway(1.3f, i));
        });
    }
    // Moves with the river's view, so the mountains stay above the upper stakes however far the
    // ball has come.
    p.push({0, river.viewY + upperWall + 0.4f});
    drawMountains(p, c);
    p.pop();
    const float lower = river.viewY + DownWall - 0.6f;
    // Shows only where the view reaches more than 0.2 below the lower stakes, as it does on taller
    // screens.
    if (const Rect falls{-4, seen.y - 0.2f, 8, lower - seen.y + 0.2f}; falls.h > 0.2f) {
        p.rect(falls, Paint::vertical(falls, c.main, c.sky));
        for (int i = 0; i < 24; ++i) {
            // Each streak falls 3 units in a second and begins again at the top; on the river's
            // clock it stands still while the river waits.
            const Vec2 at{0.3f * i - 3.5f, lower - look::wrapped(river.clock * 3 + scatter(i, 3), 3)};
            p.line(at, at - Vec2{0, 0.6f}, 0.09f, white.alpha(0.55f));
        }
        // Hides the place where the streaks end before they jump back up.
        for (int i = 0; i < 11; ++i) p.circle({0.72f * i - 3.6f, lower - 3.1f}, 0.7f + 0.1f * sway(4, i), white);
    }
    for (float wall : {upperWall, DownWall}) {
        const float gap = std::fabs(river.player.at.y - river.viewY - wall);
        // A wall above 0 has its stakes turned to point down and flattened to 0.7 of their height.
        p.push({0, river.viewY + wall}, 0, {1, wall > 0 ? -0.7f : 1});
        // The glow begins when the ball's centre is 2.52 from the wall and is full at 0.72; before
        // play there is none.
        drawStakes(p, c, river.state == GameState::idle ? 0 : clamp01(1.4f - gap / 1.8f));
        p.pop();
    }
}

void drawBear(Painter& p, const look::Palette& c, const Ball& ball, bool burst) {
    constexpr Color fur = rgb(0xA9705A), pad = rgb(0xF3CDB0);
    // Grows with the falling speed and is full at 4, the speed a free fall tends to under the
    // river's drag.
    const float fright = clamp01(-ball.velocity.y / 4);
    if (!burst) {
        p.circle({0, -0.02f}, ballRadius + 0.13f + 0.02f * sway(7), c.sky.alpha(0.4f));
        p.circle({}, ballRadius + 0.04f, white);
        // Only these stripes turn with the ball's angle, which makes the rolling visible while the
        // bear stays upright.
        for (int i = 0; i < 4; ++i) p.pie({}, ballRadius + 0.04f, ball.angle + 90 * i, ball.angle + 90 * i + 50, c.pop);
    }
    // Leans 6 degrees for each unit of sideways speed, up to 15 at 2.5.
    p.push({}, std::clamp(ball.velocity.x * -6, -15.0f, 15.0f));
    for (float side : {-1.0f, 1.0f}) {
        // Fright lifts the paws from 10 degrees below level to 35 above it, with the paddling on
        // top.
        const Vec2 paw =
            Vec2{side * 0.3f, 0.1f} + Vec2{side * 0.4f, 0}.rotated(side * (45 * fright - 10) + 22 * sway(9));
        p.line({side * 0.2f, 0.1f}, paw, 0.24f, fur);
        p.circle(paw, 0.07f, pad);
    }
    p.circle({}, 0.31f, fur);
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 foot{side * 0.19f, -0.2f + 0.03f * side * sway(9)};
        p.circle(foot, 0.14f, look::shaded(fur));
        p.circle(foot, 0.08f, pad);
    }
    p.picture("bear", Vec2{0, 0.47f}, 1.14f);
    if (burst) p.picture("dizzy", Vec2{0.2f, 1}, 0.6f, white, 15 * sway(8));
    p.pop();
}

}  // namespace Tovani::Game::Boring::HTB
