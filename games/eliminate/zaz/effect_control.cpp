/*
 * Shows what a pop sets off beside the board: stars that fly to the nest, the heap of gems that
 * grows there, and numbers that spread out and fade. loadEffect and flash only queue entries with
 * a time stamp; update removes the finished ones and turns landed stars into hoard, and draw works
 * out each position from the age of its entry.
 */
#include "games/eliminate/zaz/effect_control.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;

namespace {

constexpr Vec2 nest{200, 590};
constexpr float flightSeconds = 0.6f, flashSeconds = 0.7f, flashGap = 0.07f;
constexpr size_t mostStars = 20;
constexpr Vec2 heap[]{{-8, 18}, {34, 20}, {-48, 24}, {66, 30}, {10, 48}, {-30, 54}, {46, 60}, {4, 82}};

}  // namespace

void EffectControl::awake() { bird = object().child("Bird").at(392, 520).add<look::Friend>("blackbird", 240); }

void EffectControl::loadEffect(const Block& block) {
    // At the limit the oldest star is dropped without reaching the hoard.
    if (stars.size() == mostStars) stars.pop_front();
    stars.push_back({block.place(), block.colorType});
}

void EffectControl::flash(Vec2 at, int gained) {
    int turn = 0;
    at.x = std::clamp(at.x, -300.0f, 300.0f);
    // The turn staggers the start of each number and also picks its direction in draw.
    for (int points : flashesOf(gained)) flashes.push_back({at, points, turn++});
}

void EffectControl::update() {
    // Stars are queued in order of age, so the loop can stop at the first one still flying.
    for (; !stars.empty() && stars.front().began.since() > flightSeconds; stars.pop_front()) {
        if (hoard.size() < std::size(heap)) hoard.emplace_back();
        // The hoard grows to eight gems and is then overwritten in turn: for the ninth star stolen
        // is 8, and 8 % 8 replaces gem 0.
        hoard[stolen++ % std::size(heap)] = stars.front().value;
        fed.mark();
    }
    // A number lives longer by its wait, so turn 2 goes after 0.7 + 2 * 0.07 = 0.84 s.
    std::erase_if(flashes, [](const Effect& one) { return one.began.since() > flashSeconds + one.turn * flashGap; });
}

void EffectControl::drawNest(Painter& p) const {
    const float swell = 0.1f * fed.left(0.18f);
    p.push(nest, 0, {1 + swell, 1 - swell});
    p.glow({0, 40}, {170, 140}, palette.pop.alpha(0.04f * hoard.size()));
    p.picture("empty-nest", Vec2{0, 10}, 220);
    // Drawn from the last to the first, so that gem 0 lies on top.
    for (size_t i = hoard.size(); i-- > 0;)
        p.picture(pictureOf(hoard[i]), heap[i], 54, look::white, look::scatter(static_cast<int>(i), 60) - 30);
    p.pop();
}

void EffectControl::draw(Painter& p) {
    drawNest(p);
    for (const Effect& star : stars) {
        const float t = star.began.share(flightSeconds), burst = star.began.share(0.35f);
        for (int ray = 0; ray < 4 && burst < 1; ++ray) {
            // The star's own place turns the rays, so bursts in different cells don't look alike.
            const float angle = ray * pi / 2 + star.at.x + star.at.y;
            p.sparkle(star.at + Vec2{std::cos(angle), std::sin(angle)} * (24 + 70 * ease::outQuad(burst)),
                      34 * (1 - burst), ray % 2 ? look::white : look::lit(colorOf(star.value)));
        }
        const Vec2 above{mix(star.at.x, nest.x, 0.4f), nest.y + 360};
        // Mixing two mixes gives a quadratic curve from the gem to the nest, pulled towards the
        // point above.
        p.picture(pictureOf(star.value), mix(mix(star.at, above, t), mix(above, nest + Vec2{0, 40}, t), t),
                  mix(BLOCK_SIZE, 50.0f, t), look::white, 300 * t);
    }
    for (const Effect& one : flashes) {
        const float t = (one.began.since() - one.turn * flashGap) / flashSeconds;
        if (t < 0) continue;
        // Turn 0 goes straight to (0, 210), turns 1 and 2 to the right and left at (88, 148) and
        // (-88, 148), turn 3 to (176, 86).
        const Vec2 way{(one.turn % 2 ? 88.0f : -88.0f) * ((one.turn + 1) / 2), 210 - 62.0f * ((one.turn + 1) / 2)};
        // Full strength until t is 0.75, then down to nothing at 1.
        p.pushAlpha(clamp01(4 - 4 * t));
        p.text(std::to_string(one.value), one.at + way * ease::outCubic(t), look::shout(palette, 60, false));
        p.popAlpha();
    }
}

}  // namespace Tovani::Game::Eliminate::ZAZ
