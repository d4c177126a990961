/*
 * Paints the meadow and what stands on it. ColorManager keeps eight pairs of a ground colour and a
 * contrast colour, and NewColors swaps the pair while remembering the old ground and the point of
 * change. drawGround spreads the new ground from that point, then lays stripes, track, shades,
 * flowers, trees and farmyard over it, back to front. drawFence and drawObstacle hold no state and
 * take their colour from the caller.
 */
#include "games/boring/cme/pasture.h"

#include <algorithm>
#include <array>

#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

ColorManager::ColorManager(const look::Palette& palette) : c(palette) {
    const Color bark = mix(c.pop, c.deep, 0.66f), plum = mix(look::ink, c.pop, 0.2f);
    levelColors = {{c.main, bark},
                   {c.lit(), c.deep},
                   {mix(c.main, look::sun, 0.35f), plum},
                   {mix(c.lit(), look::sunLight, 0.5f), bark},
                   {mix(c.sky, look::leaf, 0.85f), look::ink},
                   {mix(c.main, look::leaf, 0.6f), plum},
                   {mix(c.main, look::sunLight, 0.3f), look::ink},
                   {mix(c.field, look::leaf, 0.55f), bark}};
    currentColor = dice().pick(levelColors);
}

void ColorManager::NewColors(Vec2 from) {
    // The old ground must be kept before the pick. The pick may land on the same pair, and then
    // only the pale ring shows the change.
    before = currentColor.mainColor;
    currentColor = dice().pick(levelColors);
    origin = from;
    changed.mark();
}

void ColorManager::drawGround(Painter& p, Rect seen) const {
    // The circle grows towards the height of the view over 0.4 seconds; at 1 the whole ground
    // takes the new colour, so the circle is no longer needed.
    const float swept = changed.share(0.4f);
    p.rect(seen.grown(0.2f), swept < 1 ? before : currentColor.mainColor);
    if (swept < 1) {
        p.circle(origin, swept * seen.h, currentColor.mainColor);
        p.ring(origin, swept * seen.h, 0.14f, white.alpha(0.6f));
    }
    for (int i = -4; i <= 4; ++i) {
        p.push({0, 1.7f * i}, 18);
        p.rect({-4.5f, 0, 9, 0.8f}, c.sky.alpha(0.13f));
        p.pop();
    }
    drawTrack(p, seen);
    const Rect top{seen.x - 0.2f, seen.top() - 3.2f, seen.w + 0.4f, 3.4f}, foot{top.x, seen.y + 1, top.w, 3};
    p.rect(top, Paint::vertical(top, mix(c.sky, look::sunLight, 0.3f).alpha(0.85f), c.sky.alpha(0)));
    p.rect(foot, Paint::vertical(foot, c.deep.alpha(0), c.deep.alpha(0.35f)));
    // Places come from the index, not from dice(), so that the flowers keep still from frame to
    // frame.
    for (int i = 0; i < 15; ++i)
        p.picture("wild-flowers", look::scatter(i, {seen.x, seen.y + 1.5f, seen.w, seen.h - 3.3f}),
                  0.55f + look::scatter(i, 0.3f, 2), white, 5 * look::sway(1.3f, i));
    drawOrchard(p, seen);
    // The yard covers the strip in which no fence can begin.
    farmyard.draw(p, {seen.x - 0.06f, seen.y - 0.06f, seen.w + 0.12f, (seen.w + 0.12f) * 0.26f}, {0, 0, 1, 0.26f});
    p.picture("rooster", {seen.x + 1.5f, seen.y + 0.42f}, 0.62f, white, 12 * std::max(0.0f, look::sway(3)));
}

// The way that the piglet has worn from the barn to freedom.
void ColorManager::drawTrack(Painter& p, Rect seen) const {
    constexpr int steps = 28;
    const auto along = [&](float share) {
        // Runs from x 0, 1 above the lower edge, to x 2.1, 0.4 beyond the upper one, so the track
        // visibly leaves the meadow.
        return Vec2{1.25f * std::sin(share * 7.4f) + share * share, seen.y + 1 + share * (seen.h - 0.6f)};
    };
    std::array<Vec2, steps + 1> track;
    for (int i = 0; i <= steps; ++i) track[i] = along(static_cast<float>(i) / steps);
    const Color earth = mix(look::sand, look::sun, 0.3f);
    p.line(track, 0.98f, c.deep.alpha(0.13f));
    p.line(track, 0.84f, earth);
    for (int i = 0; i < 44; ++i)
        p.ellipse(along(i / 44.0f) + Vec2{look::scatter(i, 0.5f) - 0.25f, 0},
                  Vec2{0.07f, 0.04f} * (0.6f + look::scatter(i, 0.7f, 1)), mix(earth, look::sunLip, 0.35f));
}

// Trees lean in from beyond the meadow, with wide gaps: nothing there stops the piglet.
void ColorManager::drawOrchard(Painter& p, Rect seen) const {
    for (int i = 0; i < 5; ++i) {
        const float side = i % 2 ? 1 : -1, size = 1.9f + look::scatter(i, 0.5f);
        const Vec2 at{side * (seen.w / 2 + 0.2f), seen.y + 2.1f + (seen.h - 4.5f) * i / 4};
        p.glow(at + Vec2{-0.15f, -0.35f}, Vec2{0.8f, 0.8f} * size, c.deep.alpha(0.5f));
        p.picture("apple-tree", at, size, white, 3 * look::sway(0.9f, i));
    }
    for (int i = 0; i < 2; ++i) {
        p.push({2.2f * look::sway(0.23f, i), 3 * look::sway(0.17f, 2 * i + 1)}, 0,
               {0.7f + 0.3f * look::sway(16, i), 1});
        p.picture("butterfly", Vec2{}, 0.34f);
        p.pop();
    }
}

void drawFence(Painter& p, const Line& line, Color color, float alpha, float quiver) {
    const Vec2 way = line.EdgeR - line.EdgeL, shade{-0.05f, -0.09f};
    // A fence of length 2 gets 4 spans and so 5 posts. At least one span keeps the share in post()
    // from dividing by zero.
    const int spans = std::max(1, static_cast<int>(way.length() / 0.45f));
    const auto post = [&](int i) {
        const float share = static_cast<float>(i) / spans;
        // The sine is zero at both ends, so a quivering fence bends in the middle while its ends
        // stay put.
        return line.EdgeL + way * share + way.perpendicular().normalized() * quiver * std::sin(share * pi);
    };
    std::vector<Vec2> posts;
    for (int i = 0; i <= spans; ++i) posts.push_back(post(i));
    if (way.length() > 0) {
        p.line(line.EdgeL + shade, line.EdgeR + shade, 0.3f, color.alpha(0.25f * alpha));
        p.line(posts, 2 * Line::radius + 0.04f, color.alpha(alpha));
        p.push({0, 0.035f});
        p.line(posts, 0.13f, look::sand.alpha(alpha));
        p.pop();
    }
    if (way.y > 0) std::ranges::reverse(posts);  // the far ones first
    for (int i = 0; i <= spans; ++i) {
        // A translucent fence shows just its two end posts: with 4 spans, i % spans is 0 for 0 and
        // 4.
        if (i % spans && alpha < 1) continue;
        const Vec2 foot = posts[i] - Vec2{0, 0.05f}, head = posts[i] + Vec2{0, 0.17f};
        p.line(foot, head - Vec2{0, 0.02f}, 0.27f, color);
        p.line(foot + Vec2{0.015f, 0.04f}, head + Vec2{0.015f, 0}, 0.21f, look::sand);
        p.circle(head + Vec2{0.015f, 0}, 0.11f, white);
    }
}

void drawObstacle(Painter& p, const Obstacle& obstacle, Color color) {
    // `kind` indexes both Obstacles and `pictures`, so their orders must match. The box adds a
    // radius at each end of the half length, so its corners form half circles.
    const auto [half, radius] = Obstacle::Obstacles[obstacle.kind];
    const Rect box = Rect::centred({}, Vec2{half + radius, radius} * 2);
    constexpr const char* pictures[]{"stump", "log", "trough"};
    p.pushAlpha(obstacle.alpha());
    // The offset is added to the place, outside the turn, so the shade falls the same way at any
    // angle.
    p.push(obstacle.at + Vec2{-0.06f, -0.11f}, obstacle.angle, Vec2{1, 1} * obstacle.scale);
    p.roundBox(box, radius, color.alpha(0.22f));
    p.pop();
    p.push(obstacle.at, obstacle.angle, Vec2{1, 1} * obstacle.scale);
    p.roundBox(box.grown(0.02f), radius + 0.02f, color);
    p.picture(pictures[obstacle.kind], box);
    p.pop();
    p.popAlpha();
}

}  // namespace Tovani::Game::Boring::CME
