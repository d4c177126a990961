/*
 * Paints the mine around the blocks, in world units with y growing upwards. `drawCave` lays down a
 * back wall tinted by depth and covers it with sky and pit head once the view rises above the
 * surface; `drawWalls` adds the two sides with their lanterns. Whatever repeats down the shaft
 * goes through `eachInView`, which works out from the view alone which numbers to draw. Nothing is
 * stored between frames, as a thing's place follows from its number and the view.
 */
#include "games/miner/miner/cave.h"

#include "games/miner/miner/kinds.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

// Column centres lie at whole multiples of `Maps::SIZE`, so 3.5 cells is halfway between columns 0
// and 7.
constexpr float levelDepth = Maps::H * Maps::SIZE, surface = -Maps::SIZE / 2, middleOfMine = 3.5f * Maps::SIZE;
constexpr Color timber = rgb(0x9A6238), lamplight = rgb(0xFFD27A);

// Each level has its own stone; they blend on the way down.
Color stoneAt(float y) {
    constexpr Color stones[]{rgb(0x0E4547), rgb(0x1B3663), rgb(0x3A2560), rgb(0x54233F), rgb(0x4A2C1E), rgb(0x1F4529)};
    // Heights above the ground are positive; the clamp keeps the depth, and with it the array
    // index, from going negative.
    const float depth = std::max(0.0f, -y / levelDepth);
    const int level = int(depth);
    // The blend takes only the last tenth of a level: at depth 2.95 it is halfway from the third
    // stone to the fourth. After six levels the colours start again.
    return mix(stones[level % 6], stones[(level + 1) % 6], smoothstep(0.9f, 1, depth - float(level)));
}

// Calls `draw` for things that repeat down the shaft, with their number and height.
void eachInView(Rect view, float spacing, float parallax, const auto& draw) {
    // With a parallax of 1 things stay fixed to the world; at 0.6 they follow the camera for 0.4
    // of its way and so seem to lie deeper.
    const float shift = view.centre().y * (1 - parallax);
    // Starts one number early, so that things reaching in from above the view are drawn too. With
    // spacing 0.8, parallax 1 and a view top of -8.2, 10.25 is cut to 10 and lowered to 9, whose
    // height is -7.2.
    for (int i = std::max(0, int((shift - view.top()) / spacing) - 1); shift - spacing * float(i) > view.y - 1.2f; ++i)
        draw(i, shift - spacing * float(i));
}

void drawBackWall(Painter& p, Rect view) {
    const Color stone = stoneAt(view.centre().y), pale = mix(stone, white, 0.06f);
    p.rect(view, stone);
    eachInView(view, 0.55f, 0.6f, [&](int i, float y) {
        const Vec2 at{view.x + look::scatter(i, view.w), y};
        const Vec2 size{0.5f + look::scatter(i, 0.8f, 2), 0.3f + look::scatter(i, 0.25f, 3)};
        p.roundBox(Rect::centred(at, size), 0.15f, i % 3 ? pale : mix(stone, look::night, 0.3f));
        constexpr const char* finds[]{"bone", "spiral-shell", "mushroom"};
        if (i % 5 == 0) p.picture(finds[i / 5 % 3], at + Vec2{0, 0.3f}, 0.4f, white.alpha(0.22f), 12);
        if (i % 2) p.sparkle(at + size / 2, 0.06f + 0.04f * look::sway(2.5f, i), lamplight.alpha(0.55f));
    });
    // Old galleries, farther in.
    const Color wood = mix(stone, timber, 0.3f);
    eachInView(view, 4.2f, 0.75f, [&](int i, float y) {
        const float x = view.x + 1.4f + look::scatter(i, 3);
        p.roundBox({x - 0.7f, y - 0.9f, 1.4f, 1.5f}, 0.1f, mix(stone, rgb(0x0B1020), 0.4f));
        for (float side : {-0.7f, 0.7f}) p.roundBox(Rect::centred({x + side, y - 0.15f}, {0.18f, 1.5f}), 0.04f, wood);
        p.roundBox(Rect::centred({x, y + 0.62f}, {1.9f, 0.2f}), 0.06f, mix(stone, timber, 0.42f));
        p.roundBox(Rect::centred({x, y - 0.96f}, {2.3f, 0.16f}), 0.08f, pale);
        p.glow({x, y + 0.36f}, {0.6f, 0.6f}, lamplight.alpha(0.22f));
        p.circle({x, y + 0.4f}, 0.06f, lamplight.alpha(0.6f));
    });
}

void drawPitHead(Painter& p, Rect view) {
    const Rect sky{view.x, surface, view.w, 9};
    p.rect(sky, Paint::linear({0, surface + 4.5f}, rgb(0x0E4547), {0, surface}, rgb(0x3F9A72)));
    // From here to the matching pop, lengths are in screen units and the origin is the middle of
    // the mine at ground level.
    p.push({middleOfMine, surface}, 0, {screenUnit, screenUnit});
    look::drawStars(p, {-540, 240, 1080, 1100}, 40);
    p.glow({330, 560}, {240, 240}, lamplight.alpha(0.35f));
    p.circle({330, 560}, 70, rgb(0xFFF3D0));
    // The hills are ellipses centred below the ground line; the clip cuts off their lower parts,
    // which would otherwise cover the mine.
    p.pushClip({-560, 0, 1120, 700});
    p.ellipse({-330, -40}, {520, 300}, rgb(0x1F6B58));
    p.ellipse({380, -60}, {520, 250}, rgb(0x175A4E));
    p.popClip();
    for (float side : {-1.0f, 1.0f}) {
        p.picture("evergreen-tree", Vec2{side * 440, 120 + side * 16}, 270 + side * 36);
        p.line({60 + side * 220, 10}, {60 + side * 170, 360}, 34, mix(timber, look::night, 0.2f));
    }
    p.roundBox({-170, 320, 460, 110}, 26, timber);
    p.text("矿洞入口", {60, 375}, look::round(60, look::paper));
    p.pop();
}

void drawLantern(Painter& p, Vec2 at, int index) {
    p.glow(at, Vec2{0.62f, 0.62f} * (1 + 0.06f * look::sway(5, index)), lamplight.alpha(0.45f));
    p.ring(at + Vec2{0, 0.19f}, 0.045f, 0.022f, look::sand);
    p.roundBox(Rect::centred(at, {0.2f, 0.32f}), 0.05f, look::shaded(timber));
    p.roundBox(Rect::centred(at, {0.15f, 0.2f}), 0.05f, rgb(0xFFF3C9));
}

}  // namespace

void drawCave(Painter& p, Rect view) {
    drawBackWall(p, view);
    if (view.top() > surface) drawPitHead(p, view);
}

void drawWalls(Painter& p, Rect view) {
    const Color stone = mix(stoneAt(view.centre().y), rgb(0x0B1020), 0.5f);
    for (float side : {-1.0f, 1.0f}) {
        const float x = middleOfMine + side * (4 * Maps::SIZE + 0.21f);
        // The side ends at the surface even when the view reaches higher, so that no wall stands
        // in the sky.
        p.rect({x - 0.2f, view.y, 0.4f, std::min(view.top(), surface) - view.y}, stone);
        eachInView(view, 0.8f, 1, [&](int i, float y) {
            const Vec2 at{x + side * look::scatter(i, 0.08f), y - 0.8f};
            p.roundBox(Rect::centred(at, {0.36f, 0.45f + look::scatter(i, 0.25f, 1)}), 0.12f, mix(stone, white, 0.12f));
        });
        if (view.top() > surface) p.roundBox({x - 0.22f, surface - 0.14f, 0.44f, 0.2f}, 0.08f, rgb(0xA4D458));
        // The right lantern hangs 1.32 below `y` and the left one 3.88, so the sides alternate
        // every 2.56, half the spacing.
        eachInView(view, 5.12f, 1,
                   [&](int i, float y) { drawLantern(p, {x - side * 0.08f, y - 2.6f + side * 1.28f}, i); });
    }
}

}  // namespace Tovani::Game::Miner
