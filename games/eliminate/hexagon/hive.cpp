/*
 * Paints what lies behind the stack and the honey that falls from it. Meadow keeps nothing between
 * frames: each draw starts from the camera's visible rectangle, lays a fixed landscape in screen
 * units under everything, then adds stalks and bees in world units. Honey does keep state, one
 * list of drops. drip and splash append to it, update ages, moves and removes the drops, and draw
 * works out shape and fading from a drop's age and speed alone.
 */
#include "games/eliminate/hexagon/hive.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/camera.h"
#include "platform/kit/ridge.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::SH {

using namespace engine;

namespace {

using look::scatter, look::sway;

// In screen units. It is so far away that it never moves.
void drawCountry(Painter& p, Rect all, const look::Palette& c) {
    look::drawSky(p, {all.x, -200, all.w, all.top() + 200},
                  {.above = mix(c.pop, white, 0.5f),
                   .below = mix(c.pop, white, 0.86f),
                   .light = {330, 470},
                   .reach = 340,
                   .sun = 100},
                  {{{-310, 520}, 330, 0.9f}, {{390, 330}, 260, 0.9f}, {{-120, 270}, 190, 0.6f}});
    Ridge{70, 60, 640, 330}.draw(p, {all.x, -190, all.w, 0}, mix(c.pop, white, 0.42f), mix(c.pop, white, 0.7f));
    // The ridge is made before it is drawn because the trees need its height and must be painted
    // first, so that it covers their feet.
    const Ridge pasture{-90, 44, 900, 560};
    for (float x : {-470.0f, -390.0f, 440.0f})
        look::drawTree(p, {x, pasture.heightAt(x) - 12}, 130 - x / 14, look::leaf, mix(c.main, c.deep, 0.7f));
    pasture.draw(p, {all.x, -360, all.w, 0}, mix(look::leaf, c.field, 0.45f), look::leaf);
    for (float x : {-330.0f, 350.0f}) p.picture("meadow-skep", Vec2{x, pasture.heightAt(x) - 10}, 116);
    Ridge{-280, 36, 1100, 100}.draw(p, all, c.pop, mix(c.pop, look::night, 0.75f));
    // From the far row to the near one, so that nearer flowers overlap. Row 0 has six a side, 150
    // high and 60 apart; row 3 has three, 360 high and 144 apart.
    for (int row = 0; row < 4; ++row) {
        const float height = 150 + 70.0f * row, y = -300 - row * (all.h / 2 - 330) / 3;
        for (float side : {-1.0f, 1.0f})
            for (int i = 0; i < 6 - row; ++i)
                p.picture("meadow-lupin", Vec2{side * (520 - i * height * 0.4f), y + scatter(i + row * 5, 70) - 40},
                          height, mix(white, c.pop, 0.18f * row), 4 * sway(1.2f, i + row));
    }
}

// One stalk without an end; its flowers look at the tower.
void drawSunflowers(Painter& p, Rect seen, float side) {
    // The stalk moves along with 0.3 of the camera's height: when the view sinks by 10, the
    // flowers pass by only 7 and seem further away than the tower. Heights given to stalk are
    // without this lag, so the callers subtract it first.
    const float lag = seen.centre().y * 0.3f;
    const auto stalk = [&](float y) { return Vec2{side * (4.55f + 0.16f * std::sin(y * 0.8f + side)), y + lag}; };
    Vec2 points[24];
    for (int i = 0; i < 24; ++i) points[i] = stalk(seen.y - lag - 0.3f + (seen.h + 0.6f) * i / 23);
    p.line(points, 0.26f, look::leafLip);
    eachRepeat(seen.y - lag - 1.5f, seen.top() - lag + 1.5f, 1.9f, [&](int n, float y) {
        const Vec2 at = stalk(y + side * 0.5f);
        // A quarter of full size up to 1.6 below the upper edge, full size from 3.4 below it.
        const float open = mix(0.25f, 1.0f, clamp01((seen.top() - at.y - 1.6f) / 1.8f));  // small beside the score
        p.push(at, side * (4 * sway(1.1f, n) - 20 + 25 * (n & 1)), {-side * open, open});
        // The right stalk counts two further, so its sunflowers stand at n = 2, 6 and the left
        // one's at 0, 4.
        if ((n + (side > 0 ? 2 : 0)) % 4 == 0) p.picture("meadow-sunflower", Vec2{0.3f, 0}, 2.5f);
        else p.picture("meadow-leaf", Vec2{n & 1 ? 0.7f : 0.5f, 0}, n & 1 ? 1 : 0.75f);
        p.pop();
    });
}

}  // namespace

void Meadow::draw(Painter& p) {
    const Rect seen = Camera::main()->visible();
    drawCountry(p, pushScreenUnits(p, seen).screen.grown(15), palette);
    // Ends the screen units; the stalks and bees below are placed in world units.
    p.pop();
    for (float side : {-1.0f, 1.0f}) drawSunflowers(p, seen, side);
    for (int i = 0; i < 4; ++i) {
        const Vec2 at{(i % 2 ? 3.4f : -3.4f) + 0.5f * sway(0.9f, i), 4 - 2.6f * i + 0.9f * sway(0.6f, i + 2)};
        p.picture("honeybee", seen.centre() + at, 0.5f, white, 12 * sway(7, i));
    }
}

void Honey::drip(Vec2 at, float width) {
    static Random chance;  // for the eye only
    int count = 2 + static_cast<int>(width);
    for (int i = 0; i < count; ++i) {
        // Each drop gets its own slot of the width and strays only within it, so they neither
        // bunch up nor leave a wide gap. A width of 2.5 gives four slots.
        float x = (static_cast<float>(i) + chance.range(0.2f, 0.8f)) / static_cast<float>(count) - 0.5f;
        drops.push_back({at + Vec2{x * width, chance.range(-0.1f, 0.4f)},
                         {},
                         chance.range(0.07f, 0.15f),
                         chance.range(0.05f, 0.3f)});
    }
}

void Honey::splash(Vec2 at, float size) {
    float more = std::max(1.0f, 0.7f * size);
    for (int i = 0; i < 14; ++i) {
        // A fan from 20 to 150 degrees in steps of 10.
        Vec2 way = Vec2{1, 0}.rotated(20 + static_cast<float>(i) * 10);
        // The remainder runs through 0, 2, 4, 1, 3, so neighbours fly at 5, 7, 9, 6 and 8. They
        // hang for 0 seconds and move at once.
        drops.push_back({at + way * 0.5f * size, way * (5 + static_cast<float>(i * 7 % 5)),
                         more * (0.1f + 0.03f * static_cast<float>(i % 4)), 0});
    }
}

void Honey::update() {
    for (auto& drop : drops) {
        drop.age += Time::delta;
        // Hanging counts towards the age: a drop that hangs for 0.3 s has one second left to fall.
        if (drop.age < drop.hangs) continue;
        drop.speed.y -= 16 * Time::delta;
        drop.at += drop.speed * Time::delta;
    }
    // Removal at 1.3 s also keeps the fading in draw from going below zero.
    std::erase_if(drops, [](auto& drop) { return drop.age > 1.3f; });
}

void Honey::draw(Painter& p) {
    for (auto& drop : drops) {
        // Full size after 0.12 s; fading takes the last quarter of a second, so at 1.175 s half is
        // left.
        float formed = std::min(1.0f, drop.age / 0.12f), r = drop.size * formed,
              fades = std::min(1.0f, (1.3f - drop.age) * 4);
        // The tail points against the motion and grows with speed. The upward part gives a hanging
        // drop its point too.
        Vec2 tail = drop.speed * -0.035f + Vec2{0, r * 1.4f};
        Color c = rgb(0xF29A10, fades);
        Vec2 side = tail.perpendicular().normalized() * r * 0.9f;
        p.polygon({drop.at + side, drop.at - side, drop.at + tail}, c);
        p.circle(drop.at, r, c);
        p.circle(drop.at + Vec2{r * 0.3f, r * 0.25f}, r * 0.3f, look::sunLight.alpha(fades));
    }
}

}  // namespace Tovani::Game::Eliminate::SH
