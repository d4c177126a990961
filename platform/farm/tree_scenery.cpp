
/*
 * Paints the surroundings of the tree from back to front: sky, stars and clouds, then the trunk,
 * then roots, hills and flowers. Trunk and ground take their scale and height from the
 * controller's sizeAt and heightAt, so they move together with the fruits. Nothing is kept between
 * frames; the scattered things get their places from their index. The haze is a separate call and
 * shares skyAt with the sky.
 */
#include "platform/farm/tree_scenery.h"

#include <array>

#include "platform/farm/tree_controller.h"
#include "platform/look/backdrop.h"
#include "platform/look/scenery.h"

namespace Tovani {

namespace {

using engine::Color;
using engine::mix;
using engine::Paint;
using engine::Painter;
using engine::Path;
using engine::Rect;
using engine::rgb;
using engine::Vec2;

struct Sky {
    Color high, low;
};
// Blends two neighbours of the four skies; expects an altitude from 0 to 1. At 0.5 the step is
// 0.354 * 3, about 1.06: sky 1 with t still 0, since each change rests for its first and last
// tenth. The cap of 2.999 keeps whole + 1 inside the array at the top.
Sky skyAt(float altitude) {
    constexpr std::array<Sky, 4> skies{{{rgb(0xFFF6D4), rgb(0x7CC4EC)},    // day
                                        {rgb(0xFFE7B8), rgb(0xFF9E96)},    // evening
                                        {rgb(0xFFAE9E), rgb(0x7B5BC2)},    // dusk
                                        {rgb(0x6B58BE), rgb(0x2C2366)}}};  // night
    const float step = std::min(std::pow(altitude, 1.5f) * 3, 2.999f), whole = std::floor(step);
    const Sky &from = skies[static_cast<std::size_t>(whole)], &to = skies[static_cast<std::size_t>(whole) + 1];
    const float t = engine::smoothstep(0.1f, 0.9f, step - whole);
    return {mix(from.high, to.high, t), mix(from.low, to.low, t)};
}

void drawHeaven(Painter& p, Rect screen, float viewed, float altitude) {
    const Sky sky = skyAt(altitude);
    p.rect(screen, Paint::vertical(screen, sky.high, sky.low));
    // Stars come out between altitudes 0.72 and 0.95; below that the loop doesn't run at all.
    const float night = engine::smoothstep(0.72f, 0.95f, altitude);
    for (int i = 0; night > 0 && i < 40; ++i)
        p.sparkle({mix(screen.x, screen.right(), look::scatter(i, 1.0f, 1)),
                   mix(screen.y, screen.top(), look::scatter(i, 1.0f, 2))},
                  5 + 12 * look::scatter(i, 1.0f, 3),
                  look::white.alpha(night * (0.25f + 0.6f * look::scatter(i, 1.0f, 4))));
    for (int i = 0; i < 6; ++i) {
        // `down` is the part after the whole number, so a cloud that has sunk 120 below the screen
        // starts again 120 above it. Taking floor keeps this right for a negative `viewed`: -0.07
        // becomes 0.93.
        const float way = static_cast<float>(i) / 6 + viewed * 0.045f, down = way - std::floor(way);
        const float width = mix(130.0f, 330.0f, down), side = i % 2 == 0 ? -1.0f : 1.0f;
        const float x = screen.centre().x + side * mix(330.0f, 460.0f, look::scatter(i, 1.0f, 5));
        look::drawCloud(p, {x, screen.top() + 120 - down * (screen.h + 240)}, width,
                        mix(mix(sky.high, sky.low, down), look::white, mix(0.72f, 0.14f, night)));
    }
}

constexpr float halfTrunk = 165;

Paint bark(float x, float wide) {
    return Paint::linear({x - wide, 0}, rgb(0x75405A), {x + wide * 0.9f, 0}, rgb(0xD9935C));
}

void drawTrunk(Painter& p, const TreeController& tree, Rect screen, float viewed, float ground) {
    // Thirty places up the scale is about 0.01, so the trunk ends almost in a point. Its foot is
    // never below the ground, nor more than 2.2 places under the view.
    const float top = viewed + 30, bottom = std::max(ground, viewed - 2.2f);
    const float x = screen.centre().x, wide = halfTrunk * tree.sizeAt(bottom), narrow = halfTrunk * tree.sizeAt(top);
    const Vec2 trunk[] = {{x - wide, tree.heightAt(bottom)},
                          {x + wide, tree.heightAt(bottom)},
                          {x + narrow, tree.heightAt(top)},
                          {x - narrow, tree.heightAt(top)}};
    p.polygon(trunk, bark(x, wide));

    constexpr float apart = 0.3f;
    // The marks sit at multiples of 0.3 along the tree, not on the screen, so they move with it. A
    // bottom of 2 starts at i = 7, which is place 2.1.
    for (int i = static_cast<int>(std::ceil(std::max(bottom, -1.0f) / apart));
         static_cast<float>(i) * apart < viewed + 14; ++i) {
        const float from = static_cast<float>(i) * apart, to = from + 0.2f + 0.35f * look::scatter(i, 1.0f, 6);
        // Within 86% of the half width, so that no mark sticks out over the edge.
        const float across = (look::scatter(i, 1.0f, 7) * 2 - 1) * 0.86f * halfTrunk;
        const Color colour = look::scatter(i, 1.0f, 8) < 0.6f ? rgb(0x5E2F4C, 0.2f) : rgb(0xFFD9A0, 0.22f);
        // Each end is scaled for its own place, which makes the marks lean in with the trunk.
        p.line({x + across * tree.sizeAt(from), tree.heightAt(from)}, {x + across * tree.sizeAt(to), tree.heightAt(to)},
               9 * tree.sizeAt(from), colour);
    }
}

void drawGround(Painter& p, const TreeController& tree, Rect screen, float ground) {
    const float y = tree.heightAt(ground), size = tree.sizeAt(ground), x = screen.centre().x;
    // Higher up the tree the ground has sunk well below the screen, and the rest can be skipped.
    if (y < screen.y - 200 * size) return;
    const float wide = halfTrunk * size;
    for (const float side : {-1.0f, 1.0f}) {
        Path root;
        root.moveTo({x + side * wide * 0.7f, y + 230 * size})
            .quadTo({x + side * wide * 1.05f, y + 30 * size}, {x + side * wide * 2, y - 40 * size})
            .lineTo({x, y - 40 * size})
            .close();
        p.fill(root, bark(x, wide));
    }
    // The three heights count from the ground line. `middle` is only the control point: 40, -40
    // and 90 make the curve cross the centre at 12.5. The shape goes on 10 below the screen, so
    // its lower side stays out of sight.
    const auto hill = [&](float left, float middle, float right, Color top, Color bottom) {
        Path path;
        path.moveTo({screen.x, y + left * size}).quadTo({x, y + middle * size}, {screen.right(), y + right * size});
        path.lineTo({screen.right(), screen.y - 10}).lineTo({screen.x, screen.y - 10}).close();
        p.fill(path, Paint::linear({0, y + 60 * size}, top, {0, std::min(screen.y, y - 300)}, bottom));
    };
    hill(40, -40, 90, rgb(0xA9DC6A), rgb(0x5DB65C));
    constexpr Color petals[] = {rgb(0xFF8FA8), rgb(0xFFFFFF), rgb(0xFFD65E), rgb(0xC7A6FF)};
    for (int i = 0; i < 12; ++i) {
        const float across = (look::scatter(i, 1.0f, 9) * 2 - 1) * 560, down = 70 + 330 * look::scatter(i, 1.0f, 10);
        // Keeps flowers away from the foot of the trunk.
        if (std::fabs(across) < 190 && down < 140) continue;
        look::drawFlower(p, {x + across * size, y - down * size}, (60 + 0.12f * down) * size, petals[i % 4],
                         rgb(0x3F9A55));
    }
    // The front hill comes after the flowers, so that the lowest of them vanish behind it.
    hill(-300, -360, -250, rgb(0x74C661), rgb(0x3E9A58));
}

}  // namespace

void drawTreeScenery(Painter& p, const TreeController& tree, Rect screen, float viewed) {
    constexpr float ground = -1.1f;
    drawHeaven(p, screen, viewed, tree.altitude());
    drawTrunk(p, tree, screen, viewed, ground);
    drawGround(p, tree, screen, ground);
}

void drawTreeHaze(Painter& p, Rect screen, float altitude) {
    // The sky's colour at the upper edge, where the haze is thickest, so that no seam shows there.
    const Color sky = skyAt(altitude).high;
    const Rect far{screen.x, screen.top() - 820, screen.w, 820};
    p.rect(far, Paint::vertical(far, sky.alpha(0.94f), sky.alpha(0)));
}

}  // namespace Tovani
