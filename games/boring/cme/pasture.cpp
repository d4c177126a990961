#include "games/boring/cme/pasture.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

ColorManager::ColorManager(const look::Palette& palette) : c(palette) {
    const Color bark = mix(c.pop, c.deep, 0.6f), plum = mix(look::ink, c.pop, 0.2f);
    levelColors = {{c.field, bark},
                   {c.lit(), c.deep},
                   {mix(c.field, look::sunLight, 0.7f), plum},
                   {mix(c.sky, c.pop, 0.36f), c.deep},
                   {mix(c.sky, look::leaf, 0.5f), look::ink},
                   {mix(look::sand, c.field, 0.3f), look::leafLip},
                   {mix(c.sky, c.field, 0.4f), plum},
                   {mix(look::sunLight, c.sky, 0.35f), bark}};
    currentColor = dice().pick(levelColors);
}

void ColorManager::NewColors(Vec2 from) {
    before = currentColor.mainColor;
    currentColor = dice().pick(levelColors);
    origin = from;
    changed.mark();
}

void ColorManager::drawGround(Painter& p, Rect seen) const {
    const float swept = changed.share(0.4f);
    p.rect(seen.grown(0.2f), swept < 1 ? before : currentColor.mainColor);
    if (swept < 1) {
        p.circle(origin, swept * seen.h, currentColor.mainColor);
        p.ring(origin, swept * seen.h, 0.14f, white.alpha(0.6f));
    }
    for (float y = seen.y + 0.4f; y < seen.top(); y += 2)
        p.rect({seen.x - 0.2f, y, seen.w + 0.4f, 1}, white.alpha(0.13f));
    for (int i = 0; i < 22; ++i) {
        const Vec2 at = look::scatter(i, {seen.x, seen.y, seen.w, seen.h - 1.7f});
        if (i % 3 == 0) {
            for (int petal = 0; petal < 5; ++petal)
                p.circle(at + Vec2{0, 0.085f}.rotated(72.0f * petal + 10 * look::sway(1.3f, i)), 0.06f, look::paper);
            p.circle(at, 0.05f, i % 2 ? look::sun : c.pop);
        } else {
            for (int blade = -1; blade <= 1; ++blade)
                p.line(at + Vec2{0.06f * blade, 0},
                       at + Vec2{0.12f * blade + 0.025f * look::sway(2, i), blade ? 0.14f : 0.2f}, 0.045f,
                       c.shaded().alpha(0.35f));
        }
    }
    // The hedge covers the strip in which no fence can begin.
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < 7 + row; ++i) {
            const float radius = 0.55f + look::scatter(i + row * 7, 0.16f, 2);
            const Vec2 at{0.9f * (i - 3 - 0.5f * row), seen.y + 0.66f - 0.62f * row};
            const Color bush = mix(c.main, c.deep, 0.14f + 0.3f * row);
            p.circle(at, radius, Paint::radial(at + Vec2{0.2f, 0.35f}, radius * 1.3f, mix(bush, c.field, 0.3f), bush));
            if (i % 2 == row) p.picture(row ? "red-apple" : "blossom", at + Vec2{0.1f, 0.28f}, 0.3f);
        }
}

void drawFence(Painter& p, const Line& line, Color color, float alpha, float quiver) {
    const Vec2 way = line.EdgeR - line.EdgeL, shade{-0.05f, -0.09f};
    const int spans = std::max(1, static_cast<int>(way.length() / 0.55f));
    const auto post = [&](int i) {
        const float share = static_cast<float>(i) / spans;
        return line.EdgeL + way * share + way.perpendicular().normalized() * quiver * std::sin(share * pi);
    };
    std::vector<Vec2> posts;
    for (int i = 0; i <= spans; ++i) posts.push_back(post(i));
    if (way.length() > 0) {
        p.line(line.EdgeL + shade, line.EdgeR + shade, 0.2f, color.alpha(0.2f * alpha));
        p.line(posts, 2 * Line::radius, color.alpha(alpha));
    }
    for (int i = 0; i <= spans; ++i) {
        const bool cap = i == 0 || i == spans;
        if (!cap && alpha < 1) continue;
        p.circle(posts[i], cap ? 0.17f : 0.13f, color);
        p.circle(posts[i] + Vec2{0.012f, 0.022f}, cap ? 0.11f : 0.08f, mix(look::paper, color, 0.18f));
    }
}

void drawObstacle(Painter& p, const Obstacle& obstacle, Color color) {
    const auto [half, radius] = Obstacle::Obstacles[obstacle.kind];
    const Rect box = Rect::centred({}, Vec2{half + radius, radius} * 2);
    const Color light = mix(color, look::sunLight, 0.7f);
    p.pushAlpha(obstacle.alpha());
    p.push(obstacle.at + Vec2{-0.06f, -0.11f}, obstacle.angle, Vec2{1, 1} * obstacle.scale);
    p.roundBox(box, radius, color.alpha(0.22f));
    p.pop();
    p.push(obstacle.at, obstacle.angle, Vec2{1, 1} * obstacle.scale);
    p.roundBox(box, radius, color);
    if (obstacle.kind == 0) {  // a stump
        p.circle({}, radius - 0.07f, light);
        for (float ring : {0.09f, 0.22f}) p.ring({}, ring, 0.035f, color.alpha(0.45f));
    } else if (obstacle.kind == 1) {  // a log
        p.line({-half, 0.06f}, {0.1f, 0.06f}, 0.04f, light);
        p.line({-0.2f, -0.07f}, {0.25f, -0.07f}, 0.04f, light);
        p.circle({half, 0}, radius - 0.05f, light);
    } else {  // a trough
        p.roundBox(box.grown(-0.07f), radius - 0.07f, light);
        for (float x : {-0.24f, 0.0f, 0.24f}) p.picture("green-apple", Vec2{x, x * 0.15f}, 0.32f);
    }
    p.pop();
    p.popAlpha();
}

}  // namespace Tovani::Game::Boring::CME
