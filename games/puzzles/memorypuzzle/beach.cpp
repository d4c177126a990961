/*
 * Paints the memory game's beach, the woven mat and the single tiles, all from plain shapes and
 * pictures. Nothing is stored between calls: what moves takes its motion from look::sway, and
 * scattered grains get their place from their index. drawBeach works from back to front, so its
 * order decides what covers what. Heights grow upwards, which is why the sea lies between shore
 * and a larger horizon.
 */
#include "games/puzzles/memorypuzzle/beach.h"

#include "platform/kit/scenery/band.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::MemoryPuzzle {

using namespace engine;

static void drawSurf(Painter& p, Rect screen, float top, float edge, Color color) {
    // The band runs 20 past both sides of the screen to keep its ends out of sight. A short wave
    // that drifts with time rides on a long one that stands still, which hides the repetition.
    const Band<56> surf(screen.x - 20, screen.right() + 20, top, [&](float x) {
        return edge + 9 * std::sin(x / 62 + look::sway(0.5f)) + 7 * std::sin(x / 170);
    });
    surf.fill(p, color);
}

void drawBeach(Painter& p, Rect screen, float shore, const look::Palette& palette) {
    // The horizon stays at least 10 below the HUD, even when a high shore would push it further
    // up.
    const float horizon = std::min(shore + 230, screen.top() - look::Hud::below() - 10), tide = 10 * look::sway(0.9f);
    const Rect sky{screen.x, horizon, screen.w, screen.top() - horizon},
        sand{screen.x, screen.y, screen.w, shore + 40 - screen.y};
    look::drawSky(p, sky,
                  {.above = rgb(0xA8E2EE), .below = palette.sky, .light = {300, horizon + 40}, .reach = 300, .sun = 56},
                  {{{-350, horizon + 70}, 230, 0.8f}, {{470, horizon + 96}, 170, 0.7f}});
    p.rect(sand, Paint::vertical(sand, rgb(0xFFEDC4), rgb(0xF3CD92)));
    const Color shallows = mix(palette.pop, white, 0.45f);
    // Wet sand, foam and shallow water are laid over each other, each with a higher edge, so a
    // strip of the one before stays visible. Foam always shows 18 high; the wet sand moves against
    // the tide, so its strip is 35 at tide 10 and 5 at tide -10.
    drawSurf(p, screen, shore + 40, shore - 34 - tide / 2, rgb(0xEFD5A4));
    drawSurf(p, screen, shore + 40, shore - 14 + tide, white);
    drawSurf(p, screen, shore + 40, shore + 4 + tide, shallows);
    // Starts 2 below the top of the surf, so no seam opens between the two.
    const Rect sea{screen.x, shore + 38, screen.w, horizon - shore - 38};
    p.rect(sea, Paint::vertical(sea, mix(palette.pop, rgb(0x3B8EEA), 0.35f), shallows));
    look::drawRipples(p, sea, 14);
    p.picture("sailboat", Vec2{190 + 30 * look::sway(0.15f), horizon + 6}, 92, white, 4 * look::sway(1.2f));
    for (int i = 0; i < 36; ++i)
        p.circle(look::scatter(i, {sand.x, sand.y, sand.w, sand.h - 100}), 3 + look::scatter(i, 3, 2),
                 palette.main.alpha(0.16f));
    p.picture("spiral-shell", Vec2{screen.x + 130, screen.y + 62}, 78, white, 12);
    p.picture("crab", Vec2{260 + 110 * look::sway(0.35f), screen.y + 60}, 96, white, 5 * look::sway(7));
}

void drawMat(Painter& p, Rect mat, const look::Palette& palette) {
    constexpr Color straw = rgb(0xFBEFD2), weft = rgb(0xF0DCB0);
    const Rect weave = mat.grown(-20), hem = mat.grown(-11);
    const Vec2 corners[]{{hem.x, hem.y}, {hem.right(), hem.y}, {hem.right(), hem.top()}, {hem.x, hem.top()}};
    p.roundBox({mat.x, mat.y - 10, mat.w, 96}, 44, mix(palette.pop, palette.deep, 0.4f));
    p.roundBox(hem, 34, straw);
    p.stroke(Path::rounded(corners, 34), 22, palette.pop);
    // Whole squares of about 84 are counted first and then stretched to fill: a weave 944 wide
    // holds 11, each about 84.4 wide.
    const int across = static_cast<int>(weave.w / 84), down = static_cast<int>(weave.h / 84);
    const Vec2 step{(weave.w - 16) / static_cast<float>(across), (weave.h - 16) / static_cast<float>(down)};
    for (int i = 0; i < across * down; ++i) {
        const int column = i % across, row = i / across;
        const Vec2 middle = Vec2{weave.x + 8, weave.y + 8} +
                            Vec2{static_cast<float>(column) + 0.5f, static_cast<float>(row) + 0.5f} * step;
        // Neighbouring squares turn their pair of strips by a quarter, like a chessboard, which
        // makes the weave.
        const Vec2 along = (column + row) % 2 ? Vec2{1, 0} : Vec2{0, 1}, aside{along.y, along.x};
        for (float side : {-18.0f, 18.0f}) p.rect(Rect::centred(middle + aside * side, along * 70 + aside * 26), weft);
    }
    p.dashedBox(mat.grown(-10), 34, 4, 18, straw);
}

void drawTile(Painter& p, float side, std::string_view image, const look::Palette& palette) {
    const float lip = side * 0.07f, corner = side * 0.2f;
    // The face gives up the lip's height at the bottom, so tile and lip together fill the square:
    // for a side of 100 the face runs from -43 to 50.
    const Rect face{-side / 2, lip - side / 2, side, side - lip};
    look::lipBox(p, face, corner, mix(palette.main, rgb(0xFFC078), 0.5f), palette.main, palette.shaded(), lip);
    const Rect inlay = face.grown(-side * (image.empty() ? 0.11f : 0.05f));
    if (image.empty()) {
        p.roundBox(inlay, corner * 0.6f, mix(palette.main, palette.deep, 0.16f));
        p.picture("carved-palm", inlay.centre(), side * 0.56f, mix(palette.main, rgb(0xFFDDA8), 0.7f));
    } else {
        p.roundBox(inlay, corner * 0.78f, white);
        p.picture(image, inlay.grown(-side * 0.06f));
    }
}

}  // namespace Tovani::Game::MemoryPuzzle
