/*
 * Paints a night town: a backdrop whose layers drift past at their own pace, and the houses and
 * bridges that stand before it. The backdrop is drawn in screen units derived from the view, while
 * houses and bridges use the platforms' own coordinates, with y growing upwards. Nothing is stored
 * here between calls; variety comes from indices and the platform's place, so a house keeps its
 * look while the view moves.
 */
#include "games/agile/fn/town.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::FN {

using namespace engine;

namespace {

// Storeys stand 74 apart and each is 16 narrower than the one below: 112, 96, 80. The eighth would
// have no width left, so storeys must stay below 8.
void drawPagoda(Painter& p, Vec2 foot, int storeys, float size, Color wall, Color light) {
    p.push(foot, 0, {size, size});
    const Rect base{-62, -420, 124, 420};
    p.rect(base, Paint::vertical(base, wall, wall.alpha(0)));
    for (int i = 0; i < storeys; ++i) {
        const float y = 74.0f * i, half = 56 - 8.0f * i;
        p.rect({-half, y - 2, 2 * half, 60}, wall);
        p.roundBox({-9, y + 8, 18, 24}, 6, light);
        p.polygon({{-half - 46, y + 56},
                   {-half - 24, y + 42},
                   {half + 24, y + 42},
                   {half + 46, y + 56},
                   {half + 8, y + 58},
                   {0, y + 92},
                   {-half - 8, y + 58}},
                  wall);
    }
    p.line({0, 74.0f * storeys}, {0, 74.0f * storeys + 56}, 6, wall);
    p.pop();
}

}  // namespace

void drawNight(Painter& p, Rect seen, const look::Palette& c) {
    const auto [screen, unit] = pushScreenUnits(p, seen);
    const float travelled = seen.centre().x / unit;
    // The share is the part of the camera's way that a layer follows, so a small one looks far
    // off: after 1000 units the clouds at 0.03 have shifted by 30, the pagodas at 0.2 by 200.
    const auto passing = [&](int i, int count, float share) {
        return comingRound(i * 1800.0f / count - travelled * share, 1800);
    };
    const Rect sky{screen.x - 30, 0, screen.w + 60, screen.top() + 30};
    p.rect(sky, Paint::vertical(sky, c.deep, c.field));
    look::drawStars(p, {screen.x, 260, screen.w, screen.top() - 260}, 24);
    const Vec2 moon{230, 470};
    p.glow(moon, {400, 400}, look::paper.alpha(0.25f));
    p.circle(moon, 150, Paint::radial(moon + Vec2{50, 60}, 240, look::paper, rgb(0xFFE3A0)));
    // The spots shrink from 30 to 16; at 84 from the middle even the largest ends at 114, inside
    // the moon's 150.
    for (int i = 0; i < 3; ++i)
        p.circle(moon + Vec2{84, 0}.rotated(100.0f + 110 * i), 30 - 7 * i, look::sand.alpha(0.7f));
    for (int i = 0; i < 3; ++i)
        look::drawCloud(p, {passing(i, 3, 0.03f), 350 + 130.0f * i}, 320, mix(c.field, look::paper, 0.3f).alpha(0.4f));
    const Color far = mix(c.field, c.sky, 0.4f), near = mix(c.field, c.sky, 0.85f);
    for (int i = 0; i < 4; ++i) p.ellipse({passing(i, 4, 0.06f), 0}, {350, 150 + look::scatter(i, 130)}, far);
    // The screen's lower edge cancels out, so the top lies at y 2 and overlaps the sky, which
    // begins at 0. Painted after the hills, it hides what they have below that.
    const Rect depth{sky.x, screen.y - 30, sky.w, 32 - screen.y};
    p.rect(depth, Paint::vertical(depth, far, c.deep));
    for (int i = 0; i < 4; ++i)
        drawPagoda(p, {passing(i, 4, 0.2f), -40}, 2 + i % 3, 0.9f + 0.15f * (i % 2), near, mix(near, c.pop, 0.5f));
    for (int i = 0; i < 9; ++i)  // fireflies
        p.glow({passing(i, 9, 0.5f), 80 + look::scatter(i, 360) + 20 * look::sway(1.5f, i)}, {16, 16}, c.main);
    // Balances the transform that pushScreenUnits has set up.
    p.pop();
}

void drawHouse(Painter& p, const Platform& roof, Rect seen, const look::Palette& c) {
    if (roof.left() > seen.right() + 1 || roof.right() < seen.x - 1) return;
    const Color timber = rgb(0x57301E), tile = mix(c.main, c.field, 0.45f);
    // The wall's top works out at roof.y - 1, where the tiles cover it, and its foot lies one unit
    // below the view.
    const Rect wall{roof.left() + 0.3f, seen.y - 1, roof.width - 0.6f, roof.y - seen.y};
    p.rect(wall, Paint::vertical(wall, rgb(0x8A5236), mix(timber, c.deep, 0.8f)));
    // A roof 8 wide gets 4 bays of 7.4 / 4 = 1.85 each. Below 1.9 there are none, and the loop
    // with its division is skipped.
    const int bays = static_cast<int>(roof.width / 1.9f);
    for (int i = 0; i < bays; ++i) {
        const float x = wall.x + wall.w * (i + 0.5f) / bays;
        if (x < seen.x - 1 || x > seen.right() + 1) continue;
        // The pattern hangs on the roof's place, so it doesn't flicker between frames: at x 7,
        // bays 0 and 1 are lit and bay 2 is dark.
        const bool awake = (i + static_cast<int>(std::fabs(roof.x))) % 3 != 0;
        const Rect window = Rect::centred({x, roof.y - 2.25f}, {1, 1.1f});
        p.roundBox(window.grown(0.1f), 0.3f, timber);
        p.roundBox(window, 0.22f, awake ? Paint::vertical(window, c.pop, look::sunLight) : Paint(c.sky));
        p.rect({x - 0.035f, window.y, 0.07f, window.h}, timber);
        p.rect({window.x, window.centre().y, window.w, 0.07f}, timber);
        for (int storey = 1; storey < 3; ++storey)
            p.roundBox({x - 0.5f, roof.y - 3 - 4.6f * storey, 1, 1.1f}, 0.22f,
                       ((i + storey) % 3 ? c.deep : c.pop).alpha(0.36f - 0.1f * storey));
        // Lanterns hang on the border after an odd bay, except the last: 5 bays carry two, 4 bays
        // only one.
        if (i % 2 == 0 || i == bays - 1) continue;
        const Vec2 lantern{wall.x + wall.w * (i + 1.0f) / bays, roof.y - 4.05f};
        p.glow(lantern, {0.8f, 0.8f}, look::sunLight.alpha(0.3f));
        p.line(lantern, lantern + Vec2{0, 0.6f}, 0.05f, timber);
        p.ellipse(lantern, {0.3f, 0.25f}, mix(look::berry, c.pop, 0.3f));
        p.rect({lantern.x - 0.14f, lantern.y - 0.29f, 0.28f, 0.07f}, look::sunLight);
    }
    for (int storey = 0; storey < 3; ++storey)
        p.roundBox({wall.x - 0.15f, roof.y - 3.45f - 4.6f * storey, wall.w + 0.3f, 0.24f}, 0.12f,
                   timber.alpha(1 - 0.3f * storey));
    // This must come before the tiles, which reach down to roof.y - 1.15 and cover its upper part.
    const Rect shade{wall.x, roof.y - 1.7f, wall.w, 0.8f};
    p.rect(shade, Paint::vertical(shade, c.deep.alpha(0.8f), c.deep.alpha(0)));
    const int tiles = static_cast<int>(roof.width / 0.55f);
    // Stretching the tiles fills the roof without a remainder: a width of 8 takes 14 tiles of
    // about 0.571.
    const float pitch = roof.width / tiles;
    for (int i = 0; i < tiles; ++i) {
        const Rect box{roof.left() + i * pitch, roof.y - 1.15f, pitch, 1};
        if (box.overlaps(seen.grown(0.5f)))
            p.roundBox(box, {0, 0, pitch / 2, pitch / 2}, Paint::linear({box.right(), 0}, tile, {box.x, 0}, c.field));
    }
    // The upper edge is exactly roof.y, the platform's own height.
    look::lipBox(p, {roof.left() - 0.12f, roof.y - 0.3f, roof.width + 0.24f, 0.3f}, 0.15f, c.lit(), c.main, c.shaded(),
                 0.1f);
}

void drawBridge(Painter& p, const Platform& roof) {
    if (!roof.bridge) return;
    const Vec2 from{roof.right(), roof.y}, to = *roof.bridge;
    const float length = distance(from, to);
    constexpr Color wood = rgb(0xE8A45C);
    for (const float height : {0.4f, 0.75f})
        p.line(from + Vec2{0, height}, to + Vec2{0, height}, 0.09f, look::shaded(look::berry));
    // Posts are drawn before the frame is turned, so they stay upright on a sloping bridge.
    for (const float share : {0.0f, 0.5f, 1.0f}) {
        const Vec2 post = mix(from, to, share);
        p.line(post, post + Vec2{0, 0.85f}, 0.15f, look::berry);
    }
    p.push(from, angleOf(to - from));
    p.roundBox({0, -0.42f, length, 0.3f}, 0.1f, rgb(0x57301E));
    // At least one plank keeps the next division from dividing by zero on a short bridge; a length
    // of 5 takes 11 planks of about 0.455.
    const int planks = std::max(1, static_cast<int>(length / 0.45f));
    const float pitch = length / planks;
    for (int i = 0; i < planks; ++i)
        p.roundBox({pitch * i + 0.02f, -0.26f, pitch - 0.04f, 0.26f}, 0.08f, i % 2 ? wood : look::lit(wood));
    p.pop();
}

}  // namespace Tovani::Game::Agile::FN
