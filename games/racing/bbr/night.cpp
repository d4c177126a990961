/*
 * Paints the world behind and around the rocket. The night goes down first: sky, stars, northern
 * lights, islands and two rows of roofs. The course's bands and the cloud walls are separate calls
 * laid over it. Layers keep no positions between frames: they work them out from the view, a
 * running number and the clock, so the same thing turns up in the same place whichever way the
 * camera came.
 */
#include "games/racing/bbr/night.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::BBR {

using namespace engine;
using look::scatter;

namespace {

constexpr Color breeze = rgb(0xBFE6FF), moonlit = rgb(0x2F62B8);

// `each(number, place)` for things strewn over a layer that goes by at a share of the camera's speed.
template <class Each>
void eachStrewn(Rect seen, float share, int count, float margin, Each each) {
    // Places wrap round a box that moves with the view. With a share of 0.12, a climb of 10 units
    // moves the stars 1.2 down the screen; one that leaves comes back at the other side, and the
    // margin hides the jump.
    const Rect box = seen.grown(margin);
    for (int i = 0; i < count; ++i) {
        const Vec2 at = Vec2{scatter(i + count, box.w), scatter(i + count, box.h, 1)} - seen.centre() * share;
        each(i, Vec2{box.x + look::wrapped(at.x, box.w), box.y + look::wrapped(at.y, box.h)});
    }
}

void drawRoofs(Painter& p, Rect seen, float share, float ground, Color walls, Color windows) {
    // With the view's centre at height 3 the row stands `ground` above the lower edge; with a
    // share of 0.35, climbing 10 units sinks it by 3.5.
    const float foot = seen.y + ground - (seen.centre().y - 3) * share;
    // The highest gable is 0.7 + 1.7 + 0.9 = 3.3 above the foot, so by now the row is out of
    // sight.
    if (foot + 4 < seen.y) return;
    eachPassing(seen.x - 1, seen.right(), seen.x * (share - 1), 1.9f, [&](int number, float x) {
        // The ground's height shifts the numbers, by 15 for the far row and 2 for the near one, so
        // the two don't repeat each other's houses.
        const int n = number + 50 + static_cast<int>(ground * 7);
        const float eaves = foot + 0.7f + scatter(n, 1.7f);
        p.polygon({{x, seen.y - 4}, {x + 2, seen.y - 4}, {x + 2, eaves}, {x + 1, eaves + 0.9f}, {x, eaves}}, walls);
        for (int i = 0; i < 2; ++i)
            if ((n + i) % 3)
                p.roundBox({x + 0.45f + 0.7f * static_cast<float>(i), eaves - 0.7f, 0.36f, 0.5f}, 0.1f, windows);
    });
}

// Curtains of northern light, ray by ray.
void drawAurora(Painter& p, Rect seen, float hue) {
    // The curtains are carried along with nine tenths of the camera's way and slip past by the
    // rest. The loops below run in the layer's own coordinates, and `hem` adds the carried part
    // back.
    const Vec2 carried = seen.centre() * 0.9f;
    const float now = static_cast<float>(Time::now);
    eachRepeat(seen.y - carried.y - 9, seen.top() - carried.y, 8, [&](int curtain, float level) {
        const Color light = mix(rgb(curtain % 2 ? 0x2BD0FF : 0x2BFFB8), hsv(hue, 0.8f, 1), 0.16f);
        const auto hem = [&](float x) {
            const float wave = std::sin(x * 0.5f + 2.2f * curtain + 0.3f * now);
            return carried + Vec2{x, level + 3 + 1.1f * wave + (curtain % 2 ? -0.16f : 0.2f) * x};
        };
        eachRepeat(seen.x - carried.x, seen.right() - carried.x, 0.3f, [&](int n, float x) {
            // A ray's right foot is the next one's left, so the curtain has no gaps.
            const Vec2 left = hem(x), right = hem(x + 0.3f), across = (right - left).normalized().perpendicular();
            const Vec2 up{0, 3 + scatter(n, 1.0f) + 0.7f * std::sin(x * 1.3f + now)};
            p.polygon({left, right, right + up, left + up},
                      Paint::linear(left, light.alpha(0.6f), left + across * dot(across, up), light.alpha(0)));
        });
    });
}

// Islands that float by, each on its bed of cloud.
void drawIslands(Painter& p, Rect seen, float share, float size, Color tint) {
    static const Picture islands[]{"sky-pagoda", "sky-village"};
    const Vec2 carried = seen.centre() * (1 - share);
    const float apart = size * 1.1f + 4;
    eachRepeat(seen.y - carried.y - size, seen.top() - carried.y + size / 2, apart, [&](int n, float y) {
        // Neighbours take opposite sides, and the layer of large islands begins on the other side
        // from the small one.
        const float side = (n + (size > 5)) % 2 ? -1 : 1;
        const Vec2 at =
            carried + Vec2{side * (size * 0.35f + 1.2f + scatter(n, 1.2f)), y + 0.12f * look::sway(0.8f, n)};
        // The pictures go 0, 1, 1, 0 while the sides just alternate, so either picture turns up on
        // both sides.
        p.picture(islands[(n + n / 2) & 1], at, size, tint);
        // Within this scale `size` is 500 units, so a cloud at -170 lies about a third of the
        // island's size below its middle.
        p.push(at, 0, {size / 500, size / 500});
        look::drawCloud(p, {-110 + 16 * look::sway(0.3f, n), -170}, 280, rgb(0x7FA6F0, 0.42f * tint.a));
        look::drawCloud(p, {170 - 16 * look::sway(0.3f, n), -110}, 200, rgb(0x7FA6F0, 0.32f * tint.a));
        p.pop();
    });
}

// In the turned frame +x is the way the zone pushes, so the brighter end and the running chevrons
// show where the rocket will be carried.
void drawBreeze(Painter& p, const RoundShape& zone) {
    const Rect box = Rect::centred({}, zone.size);
    p.push(zone.at, zone.degrees());
    p.roundBox(box, 1.2f, Paint::linear({box.x, 0}, breeze.alpha(0.02f), {box.right(), 0}, breeze.alpha(0.2f)));
    for (int i = 0; i < 4; ++i) {
        // Four chevrons a quarter apart, each taking 2 s to cross. The sine makes them clear at
        // both ends, which hides the leap back.
        const float share = look::wrapped(static_cast<float>(Time::now) * 0.5f + static_cast<float>(i) / 4, 1);
        const float x = box.x + 0.8f + share * (box.w - 1.2f);
        const Vec2 chevron[]{{x - 0.55f, 0.85f}, {x, 0}, {x - 0.55f, -0.85f}};
        p.line(chevron, 0.2f, breeze.alpha(0.6f * std::sin(share * pi)));
    }
    p.pop();
}

void drawObstacle(Painter& p, const look::Palette& palette, const RoundShape& shape) {
    static const Picture star("tin-star"), bar("tin-bar");
    const bool isBar = shape.kind == RoundShape::bar;
    const auto stamp = [&](Vec2 at, Color tint) {
        p.picture(isBar ? bar : star, at, shape.size.y * 1.08f, tint, shape.degrees());
    };
    // The shadow's offset is added in world units, so it falls to the lower left however the
    // obstacle has turned.
    stamp(shape.at + Vec2{-0.05f, -0.14f}, mix(palette.main, palette.deep, 0.55f));
    stamp(shape.at, white);
}

}  // namespace

void drawNight(Painter& p, const look::Palette& palette, Rect seen, float hue) {
    // The warm tint low in the sky thins out with height: 0.75 at 0, 0.375 at 17.5, none from 35
    // up. The far roofs take the same colour.
    const float dusk = 0.75f * clamp01(1 - seen.centre().y / 35);
    const Color low = mix(moonlit, mix(palette.field, palette.main, 0.3f), dusk);
    p.rect(seen, Paint::vertical(seen, midnight, low));
    eachStrewn(seen, 0.12f, 46, 0.3f, [&](int n, Vec2 at) {
        const Color light = look::paper.alpha(0.45f + 0.3f * look::sway(2, n));
        if (n % 4) p.circle(at, 0.035f + scatter(n, 0.04f, 2), light);
        else p.sparkle(at, 0.24f, light);
    });
    drawAurora(p, seen, hue);
    drawIslands(p, seen, 0.16f, 2.4f, mix(white, moonlit, 0.5f).alpha(0.4f));
    drawIslands(p, seen, 0.3f, 6, mix(white, moonlit, 0.5f).alpha(0.6f));
    drawRoofs(p, seen, 0.35f, 2.2f, mix(low, palette.deep, 0.35f), palette.pop.alpha(0.35f));
    drawRoofs(p, seen, 0.6f, 0.4f, mix(palette.sky, palette.deep, 0.7f), palette.pop);
}

void drawGroup(Painter& p, const look::Palette& palette, Rect seen, const ObstaclesAndItems& group) {
    // Only centres are tested, so the margin must cover half of the largest shape. The breeze, 6
    // by 3.4, reaches 3.45 from its middle to a corner.
    const Rect near = seen.grown(3.5f);
    if (near.contains(group.areaEffector.shape.at)) drawBreeze(p, group.areaEffector.shape);
    for (const Obstacle& obstacle : group.obstacles)
        if (near.contains(obstacle.shape.at)) drawObstacle(p, palette, obstacle.shape);
    for (const Item& item : group.items) {
        const float radius = Item::radius * (1.05f + 0.06f * look::sway(5));
        p.glow(item.at, Vec2{2.2f, 2.2f} * radius, palette.pop.alpha(0.6f));
        p.circle(item.at, radius, mix(palette.sky, palette.deep, 0.4f));
        p.ring(item.at, radius, 0.13f, palette.pop);
        p.picture("high-voltage", item.at, radius * 1.5f, white, 10 * look::sway(3));
    }
}

// Banks of cloud, soft to bump into.
void drawWalls(Painter& p, const look::Palette& palette, Rect seen, float face) {
    // One wall is enough, as the view is far narrower than the course. With the centre at 15 and a
    // view 13.5 wide, `edge` is 21.75: past the face at 17.75, so clouds show. At 10 it is 16.75
    // and none do.
    const float side = seen.centre().x < 0 ? -1 : 1, edge = std::fabs(seen.centre().x) + seen.w / 2;
    for (float depth : {0.0f, 1.3f, 2.8f}) {
        // The depths grow, so once one is out of view the rest are too.
        if (face + depth > edge) return;
        const Color cloud = mix(breeze, palette.sky, 0.3f + depth * 0.17f);
        const float from = face + depth + 0.6f;
        p.rect({side > 0 ? from : -from - 2.4f - depth, seen.y, 2.4f + depth, seen.h}, cloud);
        eachRepeat(seen.y - 3, seen.top() + 1, 1.7f, [&](int n, float y) {
            const float radius = 1.05f + scatter(n + 40, 0.4f);
            // Adding the radius to the centre puts each puff's rim on face + depth whatever its
            // size, so the front bank touches the line where the rocket stops.
            p.circle({side * (face + depth + radius), y + depth * 0.6f}, radius, cloud);
        });
    }
}

}  // namespace Tovani::Game::Racing::BBR
