/*
 * Paints the valley backdrop, a pit and single cubes, back to front and from the arguments alone,
 * so nothing is stored between frames. The backdrop is drawn in screen units and shifted by the
 * distance descended, while the pit and the cubes sit at the world position of their place.
 * Progress values from 0 to 1 drive bounce, wobble and growth, and the bounce and wobble are back
 * at rest at 1. Each push has its pop, also before the early return for trees.
 */
#include "games/agile/vuz/hillside.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::VUZ {

using namespace engine;

namespace {

void drawSpring(Painter& p, Vec2 foot, float struck) {
    const float height = 0.2f + 0.3f * std::sin(struck * 3 * pi) * (1 - struck);
    const Color red = look::berry;
    p.ellipse(foot, {0.21f, 0.11f}, look::ink.alpha(0.35f));
    for (int i = 0; i < 3; ++i) {
        const Vec2 coil = foot + Vec2{0, height * i / 3};
        p.ellipse(coil, {0.15f, 0.075f}, look::ink2);
        p.ellipse(coil + Vec2{0, 0.022f}, {0.15f, 0.065f}, white);
    }
    p.ellipse(foot + Vec2{0, height}, {0.25f, 0.13f}, look::shaded(red));
    p.ellipse(foot + Vec2{0, height + 0.045f}, {0.25f, 0.125f}, red);
    p.ellipse(foot + Vec2{0, height + 0.05f}, {0.11f, 0.055f}, white);
}

}  // namespace

// `sky` indexes `tints` unchecked and must lie from 0 to `skies` - 1.
void drawValley(Painter& p, Rect seen, float descended, int sky, const look::Palette& c) {
    const Color tints[skies]{rgb(0x9DD2FA), rgb(0xFFC78C), rgb(0x9CE2CF)};
    const auto [screen, unit] = pushScreenUnits(p, seen);
    p.rect(screen.grown(30), Paint::vertical(screen, c.sky, tints[sky]));
    for (int i = 0; i < 7; ++i) {
        // Clouds move at 0.2, 0.3 or 0.4 of the descent, which makes some look farther away than
        // others.
        const float span = screen.h + 400, share = 0.2f + 0.1f * (i % 3);
        const float y = comingRound(i * span / 7 + descended / unit * share, span);
        look::drawCloud(p, {(i % 2 ? 1 : -1) * (450 + look::scatter(i, 70)), y}, 230 + 50 * (i % 3), white.alpha(0.8f));
    }
    // The crest behind the first row.
    const float crest = screen.top() - 700 + descended / unit;
    // The crest starts 700 below the top edge and rises with the descent; after 1200 screen units
    // it is 500 above the edge and the hills are skipped.
    for (int row = 0; row < 2 && crest < screen.top() + 500; ++row) {
        const Color hill = mix(c.sky, c.main, 0.35f + 0.25f * row);
        const Vec2 top{row ? 150.0f : -170.0f, crest + 210 - 70.0f * row};
        for (int i = -1; i <= 1; ++i)
            look::drawTree(p, top + Vec2{i * 130.0f, -14.0f - 26 * i * i}, 110 + 30 * row, mix(hill, c.deep, 0.15f),
                           hill);
        // Painted after its trees, so that the hill covers their feet, and faded to nothing
        // further down.
        p.ellipse(top - Vec2{0, 300}, {400, 300}, Paint::linear(top, hill, top - Vec2{0, 420}, hill.alpha(0)));
    }
    p.pop();
}

void drawPit(Painter& p, Vec2 flag) {
    // Half a cube plus 0.01, so that the pit slightly overlaps the cubes beside it.
    constexpr float x = boundsX / 2 + 0.01f, top = 0.27f, side = -0.48f, bottom = -0.74f;
    p.push(flag);
    p.polygon({{0, top}, {-x, 0.01f}, {-x, side}, {0, bottom}, {x, side}, {x, 0.01f}}, look::night);
    for (float wall : {-x, x})
        p.polygon({{0, top}, {wall, 0.01f}, {wall, side}, {0, -0.22f}},
                  Paint::linear({0, top}, wall < 0 ? rgb(0x70432F) : rgb(0x4A2C3A), {0, side}, look::night));
    p.pop();
}

void drawCube(Painter& p, const VUZTheTerrian& cube, Place place, float struck, float appeared) {
    if (cube.vacant) return;
    const int n = place.row * 7 + place.x + 9;
    const float wobble = std::sin(struck * 4 * pi) * (1 - struck);
    const Vec2 flag = place.flag() - Vec2{0, 0.05f * wobble};
    const char* picture = cube.trodden ? "cube-trodden" : place.row % 2 ? "cube-lush" : "cube-turf";
    p.picture(picture, flag - Vec2{0, 0.233f}, (boundsY + 0.03f) * smoothstep(0, 1, appeared));
    // A tree ends the drawing here: a spring or refill rolled for the same cube stays hidden, just
    // as landing there counts as hitting the tree.
    if (cube.tree) {
        p.glow(flag, {0.36f, 0.19f}, look::night.alpha(0.5f));
        p.push(flag, 14 * wobble + 1.5f * look::sway(2, n));
        p.picture("pine", Vec2{0, 0.36f}, 0.9f);
        p.pop();
        return;
    }
    // A spring takes the blossom's place; on other trodden cubes the blossom grows with `struck`.
    if (cube.isOwningASpring) drawSpring(p, flag, struck);
    else if (cube.trodden || n % 6 == 0)
        p.picture("blossom", flag + Vec2{look::scatter(n, 0.3f) - 0.15f, 0.03f}, cube.trodden ? 0.22f * struck : 0.12f);
    if (cube.refill) {
        const Vec2 at = flag + Vec2{0, 0.3f + 0.05f * look::sway(4, n)};
        p.glow(at, {0.5f, 0.5f}, white);
        p.picture("cube-gold", at, 0.46f);
        p.sparkle(at + Vec2{0.22f, 0.2f}, 0.1f + 0.03f * look::sway(7), white);
    }
}

}  // namespace Tovani::Game::Agile::VUZ
