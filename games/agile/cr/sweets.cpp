/*
 * Draws the sweets from plain painter calls: the gumdrop, the many-sided candy, a bow, and the
 * face in the candy's middle. A colour index goes through sweet(), which pairs a colour with its
 * sign, and drawCandy numbers its pieces by the same index. Layers go from back to front, so the
 * order of the calls decides which edges stay hidden. The y axis points up.
 */
#include "games/agile/cr/sweets.h"

#include <array>
#include <cmath>

namespace Tovani::Game::Agile::CR {

using namespace engine;

const Sweet& sweet(int colour, const look::Palette& c) {
    // The index must be 0 to 5, as it isn't checked. The table is built on the first call and
    // kept, so the reference stays valid afterwards.
    static const std::array<Sweet, 6> all{{{c.main, white, "ui/heart"},
                                           {look::sun, c.deep, "ui/star"},
                                           {c.pop, white, "ui/diamond"},
                                           {look::valueColor(7), white, "ui/moon"},
                                           {look::valueColor(9), white, "ui/drop"},
                                           {c.deep, white, "ui/sun"}}};
    return all[static_cast<size_t>(colour)];
}

void drawGumdrop(Painter& p, Vec2 centre, float r, const Sweet& sweet) {
    const Rect box = Rect::centred(centre, {2 * r, 1.9f * r});
    p.roundBox(box.grown(0.16f * r), {1.15f * r, 1.15f * r, 0.6f * r, 0.6f * r}, white);
    p.roundBox({box.x, box.y - 0.1f * r, box.w, box.h}, {r, r, 0.5f * r, 0.5f * r}, look::shaded(sweet.color));
    p.roundBox(box, {r, r, 0.5f * r, 0.5f * r},
               Paint::radial(centre + Vec2{0.3f, 0.5f} * r, 1.7f * r, look::lit(sweet.color), sweet.color));
    for (int i = 0; i < 9; ++i)  // sugar
        p.circle(centre + Vec2{0.78f * r, 0}.rotated(18 + i * 40.0f), 0.055f * r, white.alpha(0.75f));
    p.picture(sweet.sign, centre - Vec2{0, 0.04f * r}, 0.92f * r, sweet.onColor);
}

namespace {

// Going back half a step from the top puts the middle of side 0 at 90 degrees: with four sides its
// corners lie at 45 and 135. An index equal to `sides` comes round to corner 0, so callers need no
// modulo.
Vec2 corner(int sides, float outer, int index) {
    const float step = 360.0f / static_cast<float>(sides);
    return Vec2{outer, 0}.rotated(90 - step / 2 + static_cast<float>(index) * step);
}

}  // namespace

void drawCandy(Painter& p, int sides, float outer, float degrees, const look::Palette& c, int flashing, float flash) {
    // There is room for six corners, and sweet() has six entries, so `sides` may not exceed 6.
    std::array<Vec2, 6> corners;
    for (int i = 0; i < sides; ++i) corners[static_cast<size_t>(i)] = corner(sides, outer, i);
    const Path whole = Path::rounded({corners.data(), static_cast<size_t>(sides)}, 40);
    p.push({0, -20}, degrees);
    p.fill(whole, mix(c.main, c.deep, 0.6f));
    p.pop();
    p.push({}, degrees);
    p.fill(whole, white);
    const float step = 360.0f / static_cast<float>(sides);
    for (int i = 0; i < sides; ++i) {
        const Vec2 out = Vec2{0, 1}.rotated(static_cast<float>(i) * step);
        const auto& kind = sweet(i, c);
        // Corners taken from a polygon 24 smaller keep the pieces apart, and the white candy shows
        // between them as a seam.
        const Vec2 piece[]{out * 14, corner(sides, outer - 24, i) + out * 4,
                           corner(sides, outer - 24, i + 1) + out * 4};
        const Color color = i == flashing ? mix(kind.color, white, 0.7f * flash) : kind.color;
        // Distance from the middle to the edge of a side: with four sides and `outer` 100 it is
        // about 70.7, which puts the sign at about 47.
        const float inner = outer * std::cos(toRadians(step / 2));
        p.fill(Path::rounded(piece, 24), Paint::linear(out * inner, look::lit(color), out * (inner * 0.3f), color));
        p.picture(kind.sign, out * (inner * 0.67f), 84, kind.onColor, static_cast<float>(i) * step);
    }
    p.pop();
}

void drawBow(Painter& p, Color color) {
    static const Path tail = Path::svg("M8 8L84 96L52 92L40 118L-8 20Z"),
                      loop = Path::svg("M0 0C50-80 150-84 144 0C138 84 50 60 0 0Z"),
                      fold = Path::svg("M0 0C40-26 86-30 92-8C98 14 40 14 0 0Z");
    // The paths describe one half, and a scale of -1 mirrors it for the other. The knot comes last
    // to cover the ends where the halves meet.
    for (float side : {-1.0f, 1.0f}) {
        p.push({}, 0, {side, 1});
        p.fill(tail, look::shaded(color));
        p.fill(loop, Paint::linear({0, 60}, look::lit(color), {0, -20}, color));
        p.fill(fold, look::shaded(color));
        p.pop();
    }
    p.roundBox({-27, -28, 54, 58}, 22, look::lit(color));
}

void drawFace(Painter& p, Mood mood, const look::Palette& c) {
    p.circle({0, -7}, 96, c.deep.alpha(0.25f));
    p.circle({}, 94, Paint::radial({30, 44}, 150, white, mix(c.sky, c.field, 0.4f)));
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 eye{side * 34, 16};
        p.ellipse({side * 60, -18}, {18, 12}, c.main.alpha(0.45f));
        if (mood == Mood::glad) {
            p.arc(eye - Vec2{0, 8}, 16, 9, 20, 160, look::ink);
        } else if (mood == Mood::sour) {
            const Vec2 shut[]{eye + Vec2{side * 14, 13}, eye - Vec2{side * 12, 0}, eye + Vec2{side * 14, -13}};
            p.line(shut, 9, look::ink);
        } else {
            p.ellipse(eye + Vec2{0, 6}, {15, 20}, look::ink);
            p.circle(eye + Vec2{4, 16}, 6.5f, white);
        }
    }
    // Sour and waiting have a line for a mouth and return here, so the tongue at the end is
    // painted just for the open mouths of glad and eager.
    if (mood == Mood::sour) return p.arc({0, -52}, 22, 9, 35, 145, c.deep);
    if (mood == Mood::waiting) return p.arc({0, -12}, 22, 9, 215, 325, c.deep);
    if (mood == Mood::glad) p.pie({0, -16}, 36, 180, 360, c.deep);
    else p.ellipse({0, -34}, {21, 25}, c.deep);
    p.ellipse({0, -44}, {15, 9}, c.main);
}

}  // namespace Tovani::Game::Agile::CR
