/*
 * Paints the sea backdrop and, over it, the blocks and boosts. The backdrop goes from back to
 * front, and its layers move by 0.22, 0.36 and 0.7 of `flown`, so what is nearer to the eye passes
 * faster. Places come from a thing's number, not from stored state. Tints and transforms are
 * stacked on the painter, so a function must pop what it has pushed on each way out.
 */
#include "games/racing/pb/summer.h"

#include "games/racing/pb/numbers.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::PB {

using namespace engine;
using look::scatter;

namespace {

constexpr Color steel = rgb(0x66739B);

// `each(number, place)` for a layer of things that goes by, one every `spacing`, left and right by turns.
template <class Each>
void eachBelow(Rect seen, float way, float spacing, Each each) {
    // The range reaches 2 units past both ends of the view, so that big pictures don't pop in or
    // out at its edge.
    eachPassing(seen.y - 2 - spacing, seen.top() + 2, way, spacing, [&](int number, float y) {
        const int n = number + 10;
        each(n, Vec2{(n % 2 ? 1 : -1) * (0.9f + scatter(n, 1.8f)), y + scatter(n, spacing * 0.4f, 1)});
    });
}

// In a box 200 across, like all of a block.
void drawCracks(Painter& p, float worn, Color color) {
    const Vec2 first[]{{-40, -88}, {-52, -66}, {-38, -56}, {-50, -42}},
        second[]{{62, 96}, {50, 74}, {66, 62}, {58, 48}}, third[]{{96, -36}, {74, -46}, {68, -66}, {46, -62}};
    // The cracks add up: at 0.5 the first two show, and the third joins them past 0.7.
    if (worn > 0.2f) p.line(first, 6, color);
    if (worn > 0.45f) p.line(second, 6, color);
    if (worn > 0.7f) p.line(third, 6, color);
}

// Needs `block.boss` to be set; drawBlock checks that before the call. While the boss falls, the
// inner ends of its brows drop from 60 to 50 and its pupils change colour.
void drawFace(Painter& p, const Block& block, Vec2 plane) {
    // Normalized, so the pupils shift by the same 8 whether the plane is near or far.
    const Vec2 gaze = (plane - block.at).normalized() * 8;
    const bool wincing = block.sinceHit < 0.07f;
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 eye{side * 42, 44};
        p.ellipse(eye, {25, wincing ? 16.0f : 24.0f}, white);
        p.circle(eye + gaze, 12, block.boss->isFalling() ? look::berry : look::ink);
        p.line({side * 70, 78}, {side * 18, block.boss->isFalling() ? 50.0f : 60.0f}, 14, look::ink);
    }
    for (int i = -2; i <= 2; ++i) {
        const float x = 30 * static_cast<float>(i);
        p.polygon({{x - 13, -86}, {x + 13, -86}, {x, -110}}, white);
    }
}

}  // namespace

void drawSummer(Painter& p, const look::Palette& palette, Rect seen, float flown, float storm) {
    static const Picture isles[]{"isle-lighthouse", "isle-harbour", "isle-peak"}, cumulus("cumulus"), gull("gull");
    const float way = flown * 0.22f;
    const Color gloom = mix(white, rgb(0x7C78B8), storm);
    p.pushTint(gloom);
    p.rect(seen, Paint::vertical(seen, rgb(0x3DB4F2), mix(palette.main, palette.deep, 0.5f)));
    eachBelow(seen, way, 0.3f, [&](int n, Vec2 at) {
        const Vec2 crest{scatter(n, seen.w, 2) + seen.x + 0.06f * look::sway(1.5f, n), at.y};
        for (float x : {0.0f, 0.19f})
            p.arc(crest + Vec2{x, 0}, 0.12f, 0.03f, 218, 322, white.alpha(0.24f + 0.14f * look::sway(2, n)));
    });
    eachBelow(seen, way, 2.7f, [&](int n, Vec2 at) {
        const float side = at.x < 0 ? -1 : 1;
        // The swimmer takes the side away from its island, so that the two don't cover each other.
        const Vec2 swimmer{-side * (0.3f + scatter(n, 0.9f, 3)), at.y - 0.2f};
        p.ellipse(swimmer - Vec2{0, 0.24f}, Vec2{0.42f, 0.12f} * (1 + 0.1f * look::sway(2, n)), white.alpha(0.25f));
        p.popTint();  // sprites keep their colours, and fade into the storm
        p.picture(n % 3 ? "sailboat" : "spouting-whale", swimmer, 0.6f, white.alpha(0.85f - 0.5f * storm),
                  5 * look::sway(2, n));
        // The tint must be back before the island is drawn, and so that the last popTint finds one
        // to take off.
        p.pushTint(gloom);
        // The double remainder keeps the index within 0 to 2 for a negative `n` as well: -1 % 3 is
        // -1, which becomes 2.
        p.picture(isles[(n % 3 + 3) % 3], Vec2{side * (1.95f + scatter(n, 0.5f)), at.y}, 3.2f + scatter(n, 0.5f, 2),
                  mix(white, palette.field, 0.22f));
    });
    eachBelow(seen, flown * 0.36f, 7, [&](int n, Vec2 at) {
        for (int i = -1; i <= 1; ++i) {
            // Three gulls in a wedge: the outer two sit 0.4 to the side and 0.26 lower than the
            // middle one. Adding `i` to the sway's number keeps their wings out of step.
            p.push(at * Vec2{0.5f, 1} + Vec2{0.4f * i, -0.26f * i * i}, 0, {0.85f + 0.15f * look::sway(8, n + i), 1});
            p.picture(gull, Vec2{}, 0.2f);
            p.pop();
        }
    });
    eachBelow(seen, flown * 0.7f + 20, 4.4f, [&](int n, Vec2 at) {
        // copysign keeps the cloud on its side but sets it out by the edge, off the middle where
        // the play is.
        const Vec2 cloud{std::copysign(2.5f + scatter(n, 0.5f), at.x), at.y};
        const float height = 1.1f + scatter(n, 0.5f, 2);
        p.picture(cumulus, cloud - Vec2{0.4f, 0.7f}, height * 0.9f, palette.deep.alpha(0.2f));
        p.picture(cumulus, cloud, height);
    });
    p.popTint();
}

Color GetColor(const Block& block) {
    if (!block.destoyable) return steel;
    // An entry for each `colorIndex`. If Block::colors grows without a new value here, the added
    // entries are 0, which is black.
    constexpr uint32_t colors[Block::colors]{0xFF8B38, 0xFF6450, 0xEE4C7C, 0xC04CC4, 0x8558E4, 0x22B08A};
    const Color baseColor = rgb(colors[block.colorIndex]), endColor = mix(baseColor, look::paper, 0.38f);
    return mix(baseColor, endColor, block.worn());
}

void drawBlock(Painter& p, const Block& block, Vec2 plane) {
    // Runs from 1 at the hit down to 0 after 0.12 s; 0.03 s after a hit it is 0.75. `unit` scales
    // the box of 200 to the block's real side.
    const float struck = clamp01(1 - block.sinceHit / 0.12f), unit = block.side() / 200;
    const Color paint = mix(GetColor(block), white, 0.22f * struck), shade = look::shaded(paint);
    // Blocks that earn no score rock to and fro; `baseHp` only sets them out of step with each
    // other.
    const float tumble = block.earnScore ? 0 : 12 * look::sway(7, block.baseHp);
    p.push(block.at + Vec2{0, 0.03f * struck}, tumble, Vec2{1 + 0.05f * struck, 1 - 0.06f * struck} * unit);
    p.roundBox({-120, -140, 204, 204}, 44, rgb(0x1C3D82, 0.35f));
    look::lipBox(p, {-100, -82, 200, 182}, 40, look::lit(paint), paint, shade, 18);
    if (!block.destoyable) {
        for (float side : {-1.0f, 1.0f}) p.line({-52 * side, -42}, {52 * side, 60}, 26, mix(shade, look::ink, 0.3f));
        for (Vec2 rivet : {Vec2{-70, 9}, {70, 9}, {0, 76}, {0, -58}}) p.circle(rivet, 10, rgb(0xD5DCF0));
        // Steel gets no cracks, face or number. This early way out has to pop too, or the
        // transform would stay on for whatever is drawn next.
        return p.pop();
    }
    drawCracks(p, block.worn(), shade.alpha(0.7f));
    if (block.boss) drawFace(p, block, plane);
    // Longer numbers get smaller type: 100 is drawn at 92, 101 at 78, and 1000 at 56, or 44.8 on a
    // boss.
    const float size = (block.hp >= 1000 ? 56 : block.hp > 100 ? 78 : 92) * (block.boss ? 0.8f : 1);
    p.text(GetHpString(block.hp), {0, block.boss ? -30.0f : 10.0f},
           {.size = size,
            .color = white,
            .face = Face::Round,
            .outline = size * 0.07f,
            .outlineColor = mix(shade, look::ink, 0.35f),
            .lift = size * 0.05f});
    p.pop();
}

// Whatever isn't `dmg` takes the second colour, and the lightning in drawBoost, so a third type
// would need its own branch in both.
Color colorOf(BoostType type) { return type == BoostType::dmg ? rgb(0xFFAE1F) : rgb(0x12C8DC); }

void drawBoost(Painter& p, BoostType type, Vec2 at, float radius) {
    p.circle(at, radius, colorOf(type));
    p.circle(at, radius * 0.8f, white);
    // White leaves the fire its own colours, while the lightning is tinted to stand out on the
    // white disc.
    p.picture(type == BoostType::dmg ? "fire" : "ui/lightning", at, radius * 1.25f,
              type == BoostType::dmg ? white : colorOf(type));
}

}  // namespace Tovani::Game::Racing::PB
