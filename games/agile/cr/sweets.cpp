#include "games/agile/cr/sweets.h"

#include <array>
#include <cmath>

#include "platform/look/hud.h"

namespace Tovani::Game::Agile::CR {

using namespace engine;

const Sweet& sweet(int colour, const look::Palette& c) {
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
    p.roundBox({box.x, box.y - 0.1f * r, box.w, box.h}, {r, r, 0.5f * r, 0.5f * r}, look::shaded(sweet.color));
    p.roundBox(box, {r, r, 0.5f * r, 0.5f * r},
               Paint::radial(centre + Vec2{0.3f, 0.5f} * r, 1.7f * r, look::lit(sweet.color), sweet.color));
    for (int i = 0; i < 9; ++i)  // sugar
        p.circle(centre + Vec2{0.78f * r, 0}.rotated(18 + i * 40.0f), 0.055f * r, white.alpha(0.75f));
    p.picture(sweet.sign, centre - Vec2{0, 0.04f * r}, 0.92f * r, sweet.onColor);
}

namespace {

Vec2 corner(int sides, float outer, int index) {
    const float step = 360.0f / static_cast<float>(sides);
    return Vec2{outer, 0}.rotated(90 - step / 2 + static_cast<float>(index) * step);
}

void drawJar(Painter& p, Vec2 foot, float width, float height, Color lid, std::array<Color, 3> sweets) {
    const Rect glass{foot.x - width / 2, foot.y, width, height};
    p.roundBox(glass, 28, white.alpha(0.55f));
    for (int i = 0; i < 6; ++i)
        p.circle(foot + Vec2{(static_cast<float>(i % 3) - 1) * width * 0.27f, 30 + static_cast<float>(i / 3) * 42}, 23,
                 sweets[static_cast<size_t>((i + i / 3) % 3)]);
    p.roundBox({glass.x + 8, glass.top() - 8, width - 16, 34}, 14, lid);
}

}  // namespace

void drawCandy(Painter& p, int sides, float outer, float degrees, const look::Palette& c, int flashing, float flash) {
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
        const Vec2 piece[]{out * 34, corner(sides, outer - 24, i) + out * 4,
                           corner(sides, outer - 24, i + 1) + out * 4};
        const Color color = i == flashing ? mix(kind.color, white, 0.7f * flash) : kind.color;
        const float inner = outer * std::cos(toRadians(step / 2));
        p.fill(Path::rounded(piece, 24), Paint::linear(out * inner, look::lit(color), out * (inner * 0.3f), color));
        p.picture(kind.sign, out * (inner * 0.7f), 74, kind.onColor, static_cast<float>(i) * step);
    }
    p.circle({}, 52, white);
    for (int i = 0; i < 3; ++i)
        p.arc({}, 13 + 12 * static_cast<float>(i), 9, i * 120.0f, i * 120.0f + 210, mix(c.main, white, 0.25f));
    p.pop();
}

void drawShop(Painter& p, Rect all, const look::Palette& c) {
    const Vec2 middle = all.centre();
    const Rect wall{all.x, all.y, all.w, all.h};
    p.rect(wall, Paint::vertical(wall, c.sky, c.field));
    const Color paperStripe = white.alpha(0.16f);
    for (float x = all.x + 45; x < all.right(); x += 180) p.rect({x, all.y, 90, all.h}, paperStripe);
    p.glow(middle + Vec2{260, 260}, {620, 620}, white.alpha(0.42f));

    // The shelf, in two halves beside the machine.
    const Color wood = mix(c.field, c.main, 0.4f), edge = mix(wood, c.deep, 0.25f);
    for (float side : {-1.0f, 1.0f}) {
        const Rect board = Rect::centred(middle + Vec2{side * 345, 400}, {390, 30});
        p.rect({board.x, board.y - 46, board.w, 40},
               Paint::vertical({board.x, board.y - 46, board.w, 40}, c.deep.alpha(0.14f), c.deep.alpha(0)));
        look::lipBox(p, board, 12, wood, wood, edge, 12);
    }
    drawJar(p, middle + Vec2{-432, 415}, 130, 140, mix(c.pop, white, 0.3f),
            {mix(c.main, white, 0.35f), mix(look::sun, white, 0.35f), mix(c.pop, white, 0.4f)});
    drawJar(p, middle + Vec2{-284, 415}, 130, 108, mix(c.main, white, 0.3f),
            {mix(look::valueColor(7), white, 0.45f), mix(c.pop, white, 0.4f), mix(c.main, white, 0.4f)});

    const float top = middle.y - 600;
    const Rect counter{all.x, all.y, all.w, top - all.y};
    p.rect(counter, Paint::vertical(counter, mix(c.field, c.main, 0.55f), mix(c.main, c.deep, 0.25f)));
    p.rect({all.x, top, all.w, 34}, mix(c.field, white, 0.55f));
    for (float x = all.x + 30; x < all.right() + 60; x += 90) p.circle({x, top}, 45, mix(c.field, white, 0.55f));
}

}  // namespace Tovani::Game::Agile::CR
