/*
 * Paints the grove, the crate and the pods. drawGrove works from back to front: sun, tree crowns,
 * side thickets, ground, then the branch and the crate over them. Places derive from the crate's
 * rectangle or the screen's edges, so the scenery stays aligned with the grid while the outer
 * parts reach the edges. drawPod paints a single brick and is separate, so the grid and the
 * preview can share it.
 */
#include "games/eliminate/r2048/grove.h"

#include <bit>

#include "engine/core/concat.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::R2048 {

using namespace engine;

namespace {

void drawLeaf(Painter& p, Vec2 stalk, float degrees, float length, Color color) {
    static const Path blade = Path().moveTo({0, 0}).quadTo({40, 38}, {100, 0}).quadTo({40, -38}, {0, 0}).close();
    // The blade is drawn 100 long from its stalk at the origin, so dividing by 100 makes length
    // the real one; a length of 230 scales it by 2.3.
    p.push(stalk, degrees, Vec2{length, length} / 100);
    p.fill(blade, color);
    p.line({4, 0}, {78, 0}, 2.4f, look::lit(color));
    p.pop();
}

void drawBranch(Painter& p, const look::Palette& c) {
    constexpr float y = crate.top() + 282;
    for (int i = 0; i < 7; ++i)
        drawLeaf(p, {170 + 62.0f * i, y + 6}, -70 - look::scatter(i, 60) + 4 * look::sway(0.9f, i),
                 150 + look::scatter(i, 70, 1), mix(c.pop, i % 2 ? look::leaf : look::leafLip, 0.6f));
    // Drawn before the bough, which then covers the upper end of this stalk.
    p.line({0, y}, nextBrickPoint, 12, look::leafLip);
    const Path bough = Path().moveTo({-570, y - 40}).curveTo({-250, y + 30}, {200, y - 30}, {570, y + 24});
    p.stroke(bough, 42, Paint::linear({0, y + 20}, c.main, {0, y - 40}, c.shaded()));
    // The tag's left edge is at 180 - 82 = 98, just clear of the preview pod, whose cell reaches
    // 90 from the middle.
    const Rect tag = Rect::centred(nextBrickPoint + Vec2{180, -48}, {164, 64});
    p.roundBox(tag, 32, look::white.alpha(0.85f));
    p.text("下一个", tag.centre(), look::round(look::noteSize, c.deep));
}

void drawCrate(Painter& p, const look::Palette& c) {
    const Rect inside = crate.grown(8);
    p.rect(inside, mix(c.deep, c.main, 0.08f));
    for (int x = 0; x < 5; ++x) {
        // Each slat is a cell's width less 4 on either side, so it marks one column of the grid.
        const Rect slat{crate.x + podPitch.x * x + 4, inside.y, podPitch.x - 8, inside.h + 14};
        p.roundBox(slat, {20, 20, 0, 0}, Paint::vertical(slat, mix(c.deep, c.main, 0.5f), mix(c.deep, c.main, 0.2f)));
    }
    // The arrow points down in the middle column, where bricks enter; its middle lies 70 below the
    // crate's top, within the top row of 168.
    const Vec2 mouth{0, crate.top() - 70};
    p.polygon({mouth + Vec2{-34, 16}, mouth + Vec2{34, 16}, mouth + Vec2{0, -24}}, look::paper.alpha(0.25f));
    // The left post starts its own width of 46 outside the inner edge and the right one on the
    // edge, so neither covers a column.
    for (float x : {inside.x - 46, inside.right()}) {
        look::lipBox(p, {x, inside.y - 30, 46, inside.h + 66}, 18, c.lit(), c.main, c.shaded(), 10);
        for (int i = 0; i < 4; ++i) p.circle({x + 23, inside.top() - 10 - 350.0f * i}, 7, c.shaded());
    }
    // Comes last to cover the feet of the posts, and reaches 14 beyond them: 60 against their 46.
    look::lipBox(p, {inside.x - 60, inside.y - 52, inside.w + 120, 54}, 20, c.lit(), c.main, c.shaded(), 14);
}

}  // namespace

void drawGrove(Painter& p, Rect screen, const look::Palette& c) {
    p.glow({380, screen.top() - 260}, {460, 460}, look::sunLight.alpha(0.4f));
    for (int i = 0; i < 7; ++i) {
        const Vec2 crown{-540 + 180.0f * i, crate.top() - 30 + look::scatter(i, 130)};
        p.circle(crown, 150, mix(c.sky, c.pop, i % 2 ? 0.2f : 0.32f));
    }
    // The factor side mirrors both places and angles, so the leaves lean inward from either edge.
    for (float side : {-1.0f, 1.0f}) {
        const Rect thicket{side * 500 - 50, screen.y, 100, crate.top() - screen.y};
        p.rect(thicket, Paint::vertical(thicket, mix(c.sky, c.pop, 0.32f), mix(c.pop, c.deep, 0.2f)));
        for (int i = 0; i < 6; ++i)
            drawLeaf(p, {side * 560, 200 - 210.0f * i}, 90 + side * (30 + 4 * look::sway(0.8f, i)), 230,
                     mix(c.pop, look::leafLip, i / 6.0f));
        for (int i = 0; i < 4; ++i)
            drawLeaf(p, {side * 560, screen.top() + 20}, -90 - side * (8 + 24.0f * i + 2 * look::sway(0.6f, i)), 330,
                     mix(c.sky, c.pop, 0.16f + 0.05f * (i % 2)));
    }
    const Rect ground{screen.x, screen.y, screen.w, crate.y - 20 - screen.y};
    p.rect(ground, Paint::vertical(ground, mix(c.pop, look::leafLip, 0.5f), mix(look::leafLip, c.deep, 0.4f)));
    // The stalks are rooted 70 below the screen's edge, out of sight, and the blades lengthen with
    // the ground's height.
    for (int i = 0; i < 9; ++i)
        drawLeaf(p, {-520 + 130.0f * i, screen.y - 70}, 60 + look::scatter(i, 60), ground.h * 0.6f + 60,
                 mix(c.pop, look::leaf, look::scatter(i, 1, 1)));
    drawBranch(p, c);
    drawCrate(p, c);
}

void drawPod(Painter& p, const Brick& brick) {
    // Turns the number into a picture index: 2 gives 0, 4 gives 1, 2048 gives 10. From 4096 on it
    // stays at 11.
    const int step = std::clamp(static_cast<int>(std::bit_width(static_cast<unsigned>(brick.number))) - 2, 0, 11);
    p.picture(Picture(concat("pod-", step)), Vec2{0, 0}, podPitch.y);
    // The text shrinks as digits are added, at 100 and again at 1000, to stay on the pod.
    TextStyle style = look::round(brick.number < 100    ? 88
                                  : brick.number < 1000 ? 68
                                                        : 54,
                                  look::valueTextColor(std::min(step, 9)));
    style.width = 146;
    p.text(std::to_string(brick.number), {0, 2}, style);
}

}  // namespace Tovani::Game::Eliminate::R2048
