/*
 * Paints the scenery around the track and lets the sky change colour. Everything is worked out
 * afresh for the visible rectangle, from the track's points and from scatter, which is fed with
 * running numbers so that a tree or stone looks the same in each frame. The distance moves more
 * slowly than the camera, while wayside, crossings and ground stay fixed to the world. Sizes for
 * the shared look functions are in hundredths of a unit, hence the scale of 0.01 around them.
 */
#include "games/racing/mb/hills.h"

#include "platform/kit/scenery/band.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::MB {

using namespace engine;
using look::scatter;

// Swaps between resting for 2 seconds and changing for 3; time counts from the start of the
// current phase.
void ColorManager::advance(float seconds, Random& random) {
    time += seconds;
    if (can) {
        // Mixes from the colour already reached, so the change speeds up and is all but done
        // before the 3 seconds are over.
        background = mix(background, next, time / 20);
        // Lands exactly on the new colour, which the comparison at the next pick relies on.
        if (time >= timeToChangeColor) background = next, can = false, time = 0;
    } else if (time > 2) {
        next = random.pick(colors);
        // One more try makes a repeat rarer but not impossible; the sky then keeps its colour for
        // that round.
        if (next == background) next = random.pick(colors);
        can = true;
        time = 0;
    }
}

void Hills::drawDistance(Painter& p, Rect seen, Color sky) const {
    const Vec2 eye = seen.centre();
    // Reaches from 4 below the eye to the top of the view; further down the ridges cover it.
    const Rect air{seen.x, eye.y - 4, seen.w, seen.h / 2 + 4};
    look::drawSky(p, air, {.above = sky, .below = palette.sky, .light = eye + Vec2{5, 7.5f}, .reach = 5, .sun = 1.4f});
    for (int i = 0; i < 4; ++i) {
        // The four clouds drift by 0.06 to 0.15 of the camera's way and come round again after 28
        // units.
        const float x = comingRound(static_cast<float>(i) * 7.3f - eye.x * (0.06f + 0.03f * static_cast<float>(i)), 28);
        p.push(eye + Vec2{x, 3.5f + scatter(i, 8, 1)}, 0, {0.01f, 0.01f});
        look::drawCloud(p, {}, 380 + scatter(i, 200), white.alpha(0.6f));
        p.pop();
    }
    struct Ridge {
        // The share is the part of the camera's way by which a ridge slides past: small for far
        // ones, large for near ones.
        float share, tint, base, swell, length;
    };
    // The lowest ground in view, with the heights at both edges, as the lowest spot may lie
    // between two points.
    float lowestGround = std::min(track.heightAt(seen.x), track.heightAt(seen.right()));
    for (Vec2 point : track.points)
        if (point.x > seen.x && point.x < seen.right()) lowestGround = std::min(lowestGround, point.y);
    float phase = 0;
    for (auto [share, tint, base, swell, length] :
         {Ridge{0.08f, 0.22f, 1.2f, 2, 2.3f}, {0.2f, 0.38f, -1.4f, 1.3f, 3}, {0.42f, 0.56f, -3.6f, 0.9f, 3.8f}}) {
        // The ridge travels along with the rest: when the eye moves 100, the farthest is carried
        // 92 and slides back by 8.
        const float carried = eye.x * (1 - share),
                    level = eye.y - 1 + base - std::clamp(eye.y - 6, -12.0f, 12.0f) * share * 0.2f;
        const auto skyline = [&](float x) {
            const float w = (x - carried) / length + phase;
            return Vec2{x, level + swell * (0.7f * std::sin(w) + 0.3f * std::sin(w * 2.3f + 1))};
        };
        // The nearest ridge reaches down to the lowest ground, so that no gap opens above a
        // valley.
        const float foot = share > 0.4f ? std::min(level - 3, lowestGround) : level - 6.5f;
        const Band<26> land(seen.x, seen.right(), foot, [&](float x) { return skyline(x).y; });
        const Color color = mix(mix(palette.sky, sky, 0.3f - share * 0.6f), mix(palette.main, look::sun, 0.2f), tint);
        land.fill(p, Paint::linear({0, level + swell}, color, {0, foot}, mix(color, palette.sky, 0.4f)));
        eachPassing(seen.x - 4, seen.right() + 1, -carried, 4.5f, [&](int n, float x) {
            // The farthest ridge stays bare.
            if (share < 0.1f) return;
            const Color crown = mix(color, palette.pop, 0.2f + share * 0.4f);
            // Uses the shifted x for the height too, and sinks the root a little, so that no tree
            // floats.
            const Vec2 root = skyline(x + scatter(n + 9, 3)) - Vec2{0, 0.2f};
            p.push(root, 0, {0.01f, 0.01f});
            look::drawTree(p, {}, share * (480 + scatter(n + 9, 220, 1)), crown, mix(crown, palette.deep, 0.2f));
            p.pop();
        });
        // Shifts the waves, so that the ridges do not rise and fall together.
        phase += 2;
    }
}

void Hills::drawStones(Painter& p, Rect wall) const {
    constexpr Color stone = rgb(0x9A8BA6);
    p.roundBox(wall, 0.3f, mix(look::ink, stone, 0.3f));
    // Rows go down from the top, and another is begun only if more than 0.4 is left: a wall 1.4
    // high gets two.
    for (int row = 0; static_cast<float>(row) * 0.68f < wall.h - 0.4f; ++row) {
        // The joint changes sides from row to row, as in a real wall.
        const float y = wall.top() - 0.68f * static_cast<float>(row + 1), split = wall.w * (row % 2 ? 0.38f : 0.6f);
        for (Rect one : {Rect{wall.x, y, split, 0.68f}, Rect{wall.x + split, y, wall.w - split, 0.68f}}) {
            const Color own = mix(stone, look::paper, scatter(row * 2 + (one.x > wall.x), 0.3f));
            p.roundBox({one.x + 0.02f, one.y + 0.1f, one.w - 0.04f, 0.6f}, 0.24f,
                       Paint::vertical(one, look::lit(own), own));
        }
    }
}

void Hills::drawCrossing(Painter& p, Rect seen, const Crossing& crossing) const {
    static const Picture balloon("balloon-high");
    // Skips what is well outside the view; the 4 units leave room for the balloon's width and for
    // the wall beside it.
    if (std::fabs(crossing.balloon.x - seen.centre().x) > seen.w / 2 + 4) return;
    if (crossing.wallHeight > 0) drawStones(p, crossing.wall());
    p.picture(balloon, crossing.balloon, Crossing::balloonRadius * 2.2f, white, 3 * look::sway(1.2f));
}

// A round sign with a tip to the right, towards the wall, and a small piece of wall inside.
void Hills::drawWarning(Painter& p, Vec2 at) const {
    p.polygon({at + Vec2{0.6f, 0.6f}, at + Vec2{0.6f, -0.6f}, at + Vec2{1.35f, 0}}, look::berry);
    p.circle(at, 0.95f, look::berry);
    p.circle(at, 0.78f, look::paper);
    p.push(at, 0, {0.6f, 0.6f});
    drawStones(p, Rect::centred({}, {1.7f, 1.4f}));
    p.pop();
}

// A band of the ground, between two depths below the track.
void Hills::drawLayer(Painter& p, Rect seen, float from, float to, const Paint& paint) const {
    // The edges of the view get points of their own, since the track's points seldom fall right on
    // them.
    std::vector<Vec2> outline{{seen.x, track.heightAt(seen.x) - from}};
    for (Vec2 point : track.points)
        if (point.x > seen.x && point.x < seen.right()) outline.push_back(point - Vec2{0, from});
    outline.emplace_back(seen.right(), track.heightAt(seen.right()) - from);
    // Walks the upper edge backwards to add the lower one, which closes the shape without crossing
    // itself. The index starts from the old size, so the points added here are not visited.
    for (size_t i = outline.size(); i-- > 0;) outline.push_back(outline[i] - Vec2{0, to - from});
    p.polygon(outline, paint);
}

void Hills::drawWayside(Painter& p, Rect seen) const {
    eachRepeat(seen.x - 6, seen.right() + 1, 5, [&](int n, float from) {
        const float x = from + scatter(n + 9, 3.5f);
        const Vec2 foot{x, track.heightAt(x) - 0.15f};
        // One plant in three is a flower, the others are tufts of three blades.
        if (n % 3 == 1) {
            p.push(foot, 5 * look::sway(2, n), {0.01f, 0.01f});
            look::drawFlower(p, {}, 115, white, palette.pop);
            return p.pop();
        }
        for (float lean : {-28.0f, 0.0f, 26.0f})
            p.line(foot, foot + Vec2{0, 0.75f}.rotated(lean + 6 * look::sway(2, n)), 0.15f,
                   mix(palette.pop, look::sun, 0.45f));
    });
    // The same 3 units that the cliff's collider fills.
    if (seen.x < cliff) drawStones(p, {cliff - 3, track.heightAt(cliff) - 1, 3, 9});
}

void Hills::drawGround(Painter& p, Rect seen) const {
    static const Picture pebble("pebble");  // by the dozen, pictures cost less than shapes
    // Seven borders for six bands, so there must be one more depth than colours.
    const float depths[]{0, 0.45f, 0.7f, 3.4f, 6.2f, 9.5f, 24};
    const Color colors[]{mix(look::sunLight, palette.main, 0.15f),
                         palette.shaded(),
                         palette.main,
                         mix(palette.main, palette.deep, 0.16f),
                         mix(palette.main, palette.deep, 0.34f),
                         mix(palette.main, palette.deep, 0.52f)};
    // Each band reaches 0.06 into the next, so that no seam shows between them.
    for (int i = 0; i < 6; ++i) drawLayer(p, seen, depths[i], depths[i + 1] + 0.06f, colors[i]);
    eachRepeat(seen.x - 2, seen.right() + 1, 1.1f, [&](int number, float x) {
        const int n = number + 30;
        const float ground = track.heightAt(x), size = 0.16f + scatter(n, 0.3f, 2);
        // These lie across the border at 0.45 and make the edge of the top band uneven.
        p.pictureRegion(pebble, {0, 0, 1, 1}, Rect::centred({x, ground - 0.42f}, {0.9f + scatter(n, 0.4f), 0.46f}),
                        colors[0]);
        const Vec2 at{x, ground - 1.5f - scatter(n, 11, 1)};
        // Now and then a find takes the place of the pebble: number 17 is a bone, 34 a shell.
        if (n % 17 == 0) return p.picture(n % 2 ? "bone" : "spiral-shell", at, 1.1f, white.alpha(0.6f), 12);
        p.picture(pebble, at - Vec2{0.03f, 0.08f}, 2 * size, palette.deep.alpha(0.25f));
        // Pebbles darken with depth; 7 below the ground is halfway.
        p.picture(pebble, at, 2 * size, mix(palette.lit(), palette.shaded(), (ground - at.y) / 14));
    });
}

}  // namespace Tovani::Game::Racing::MB
