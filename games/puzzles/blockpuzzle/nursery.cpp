/*
 * Paints the nursery around the board and the pieces on it, from plain shapes, glows and tinted
 * pictures. Each function paints back to front, so the order of calls decides what covers what,
 * and y grows upwards. Nothing is kept between frames: movement comes from look::sway and from the
 * `flare`, `bump` and `counter` passed in. Most colours come in pairs from which the theme picks
 * one.
 */
#include "games/puzzles/blockpuzzle/nursery.h"

#include "games/puzzles/blockpuzzle/theme.h"
#include "platform/kit/scenery/stripes.h"
#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;
using ThemeManager::pick;

namespace {

constexpr Color lamplight = rgb(0xFFD369);

// Steps backwards through six colours: 0, 5, 4, 3, 2, 1, then 0 again, so neighbours in a row
// differ.
Color toyColor(int index) { return GameBlockColors::of(static_cast<BlockColorName>(index * 5 % 6)); }

// Stars and a moon on threads, to both sides of the score.
void drawMobile(Painter& p, Rect screen) {
    int index = 0;
    for (const Vec2 hook : {Vec2{-330, 70}, {-262, 215}, {290, 205}, {346, 60}}) {
        // Screens taller than 1920 lengthen the threads by 60% of the extra height: at 2120 each
        // hangs 120 lower.
        const float thread = hook.y + (screen.h - 1920) * 0.6f;
        // The index is raised here, before the picture is chosen below, so the third hook carries
        // the moon. It also gives each thread its own sway.
        p.push({hook.x, screen.top()}, 1.6f * look::sway(0.9f, ++index));
        p.line({}, {0, -thread}, 3, white.alpha(0.25f));
        p.glow({0, -thread - 20}, {70, 70}, lamplight.alpha(0.3f));
        p.picture(index == 3 ? "crescent-moon" : "star", Vec2{0, -thread - 20}, index == 3 ? 84 : 54);
        p.pop();
    }
}

}  // namespace

void drawWall(Painter& p, Rect screen, const look::Palette& palette) {
    // The wall hangs from the top of the screen and leaves the lowest 1100 units to whatever is
    // painted there.
    const float height = screen.h - 1100;
    const Rect wall{screen.x, screen.top() - height, screen.w, height};
    p.rect(wall, Paint::vertical(wall, pick(palette.deep, palette.sky), pick(rgb(0x43307F), rgb(0xC98BC4))));
    drawStripes(p, wall, 90, 180, white.alpha(0.04f));
    look::drawStars(p, wall, ThemeManager::isDarkTheme() ? 36 : 10);
    drawMobile(p, screen);
}

void drawFloor(Painter& p, float horizon, Rect hidden, float flare) {
    const Rect floor{-900, horizon - 1900, 1800, 1900};
    // The gradient is laid over the whole floor, not over each strip, so the four strips around
    // `hidden` join without a step in colour.
    const Paint wood = Paint::vertical(floor, pick(rgb(0x4A2A58), rgb(0xE79A78)), pick(rgb(0x1E1033), rgb(0x9C5468)));
    p.rect({floor.x, hidden.top(), floor.w, horizon - hidden.top()}, wood);
    p.rect({floor.x, floor.y, floor.w, hidden.y - floor.y}, wood);
    // Both side strips take the width of the left one, so `hidden` has to be centred on x = 0. The
    // 8 units at each end overlap the strips above and below.
    for (float x : {floor.x, hidden.right()}) p.rect({x, hidden.y - 8, hidden.x - floor.x, hidden.h + 16}, wood);
    float y = horizon;
    for (int plank = 0; plank < 16; ++plank) {
        // Planks deepen towards the viewer: the first seam lies 54 below the horizon, the second
        // 63 further down at 117.
        const float depth = 54 + 9 * static_cast<float>(plank);
        y -= depth;
        p.rect({floor.x, y, floor.w, 4}, look::night.alpha(0.14f));
        p.rect({look::scatter(plank, 1040) - 520, y + 4, 4, depth - 4}, look::night.alpha(0.1f));
    }
    p.rect({floor.x, horizon, floor.w, 30}, pick(rgb(0x5E4A9E), rgb(0xFBE6DA)));
    p.rect({floor.x, horizon - 8, floor.w, 8}, look::night.alpha(0.18f));

    const Vec2 lamp{190, horizon + 28};
    // Leaving the sway aside, a full flare lifts the glow from 0.35 to 0.7 in the dark theme and
    // from 0.6 to 0.95 in the light one, while its size grows by 30%.
    const float shine = (ThemeManager::isDarkTheme() ? 0.35f : 0.6f) + 0.04f * look::sway(1.3f) + 0.35f * flare;
    p.glow(lamp, Vec2{240, 210} * (1 + 0.3f * flare), lamplight.alpha(shine));
    p.picture("night-light", lamp, 150);
}

void drawRug(Painter& p, Rect rug, bool round) {
    const float corner = round ? rug.w / 2 : 56;
    const Color hem = pick(rgb(0x7A5BC9), rgb(0xF2627F)), stitch = pick(rgb(0xC9B6FF), rgb(0xFFE9E0));
    if (round) {
        // 48 scallops, one each 7.5 degrees. They reach 20 beyond the edge, and the rim painted
        // later covers their inner parts.
        for (float angle = 0; angle < 360; angle += 7.5f)
            p.circle(rug.centre() + Vec2{corner - 6, 0}.rotated(angle), 26, hem);
    } else {
        for (float x = rug.x + 51; x < rug.right() - 40; x += 42)
            p.line({x, rug.y}, {x + 3 * look::sway(0.8f, static_cast<int>(x)), rug.y - 26}, 12, stitch);
    }
    // Only the rim of the hem and of its lip is ever seen.
    const auto rim = [&](Rect box, const Paint& paint) {
        if (round) return p.ring(box.centre(), corner - 14, 28, paint);
        // The two end boxes are rounded on their outer corners only; the side strips join them
        // where the curves end.
        p.roundBox({box.x, box.top() - 2 * corner, box.w, 2 * corner}, {corner, corner, 0, 0}, paint);
        p.roundBox({box.x, box.y, box.w, 2 * corner}, {0, 0, corner, corner}, paint);
        for (float x : {box.x, box.right() - 28}) p.rect({x, box.y + corner, 28, box.h - 2 * corner}, paint);
    };
    // The lip is the same rim in a darker shade, 10 lower, so it has to be painted first.
    rim({rug.x, rug.y - 10, rug.w, rug.h}, look::shaded(hem));
    rim(rug, Paint::vertical(rug, mix(hem, white, 0.12f), hem));
    // Set in by 22 while the rim is 28 wide, the middle overlaps it by 6 and hides the inner parts
    // of the end boxes.
    p.roundBox(rug.grown(-22), corner - 22, pick(rgb(0x45337D), rgb(0xFFF5E6)));
    p.dashedBox(rug.grown(-11), corner - 11, 4, 18, stitch);
}

void drawCushion(Painter& p, Rect cushion) {
    const Color cloth = pick(rgb(0x45337D), rgb(0xFFF1E0));
    look::lipBox(p, cushion, 72, cloth, mix(cloth, look::shaded(cloth), 0.25f), pick(rgb(0x2E2157), rgb(0xDDB3AC)), 14);
    // A corner of 58 is the cushion's 72 less the inset of 14, which keeps the stitches parallel
    // to the edge.
    p.dashedBox(cushion.grown(-14), 58, 4, 16, pick(rgb(0x6A54AE), rgb(0xEBC6B8)));
}

void drawToyBox(Painter& p, Vec2 foot, int blocks, float bump) {
    p.glow(foot, {160, 22}, look::night.alpha(0.4f));
    // The scale works from the foot, so the box squashes and widens without leaving the floor.
    p.push(foot, 0, {1 + 0.08f * bump, 1 - 0.1f * bump});
    p.push({0, 112}, 4);
    p.roundBox({-112, 0, 224, 76}, {34, 34, 6, 6}, rgb(0x2FA5A0));
    p.roundBox({-96, 0, 192, 60}, {22, 22, 0, 0}, rgb(0x1F6E80));
    p.pop();
    // One toy shows for each five blocks, up to nine: 12 blocks give two, fewer than five none.
    // Going down to 0 paints the lowest toy last, in front of the others, and the box front
    // painted afterwards hides their lower edges.
    for (int i = std::min(blocks / 5, 9) - 1; i >= 0; --i) {
        p.push({look::scatter(i, 160) - 80, 122 + 5 * static_cast<float>(i)}, look::scatter(i, 70, 1) - 35);
        drawBlock(p, {}, 54, false, toyColor(i));
        p.pop();
    }
    look::lipBox(p, {-114, 10, 228, 100}, 20, rgb(0x55D0BE), rgb(0x32B0A8), rgb(0x22808A), 10);
    p.roundBox({-124, 96, 248, 28}, 14, rgb(0x8CE8D2));
    p.picture("ui/star", Vec2{0, 52}, 62, lamplight);
    for (float x : {-72.0f, 72.0f}) p.circle({x, 52}, 10, look::paper);
    p.pop();
}

void drawHollow(Painter& p, Vec2 at, float size, bool hexagon, Color color) {
    if (hexagon) p.picture("hexagon-hollow", at, size * 1.08f, color);
    else p.roundBox(Rect::centred(at, Vec2{size, size} * 0.9f), size * 0.2f, color);
}

void drawBlock(Painter& p, Vec2 at, float size, bool hexagon, Color color) {
    // Indexed by the value of BlockColorName, so the order here has to follow that enum, with an
    // entry for each colour.
    constexpr const char* carvings[]{"ui/heart", "ui/leaf", "ui/drop", "ui/moon", "ui/star", "ui/sun", "ui/tree"};
    const Picture carving = carvings[static_cast<int>(GameBlockColors::nameOf(color))];
    p.picture(hexagon ? "hexagon-block" : "square-block", at, size * (hexagon ? 1.14f : 0.98f), color);
    p.picture(carving, at + Vec2{0, size * 0.055f}, size * 0.44f, mix(color, look::paper, 0.62f));
}

void drawBomb(Painter& p, Vec2 at, float size, int counter) {
    const bool urgent = counter <= 3;
    // Changed before anything is painted, so fuse, body and number pulse together. From a count of
    // 3 down, the pulse is four times as strong and faster.
    size *= 1 + (urgent ? 0.08f : 0.02f) * look::sway(urgent ? 11 : 4);
    p.glow(at, {size, size}, (urgent ? look::berry : lamplight).alpha(0.9f));
    const Vec2 fuse = at + Vec2{0.42f, 0.5f} * size;
    // Starts at the centre; the body painted over it leaves only the outer end in view.
    p.line(at, fuse, size * 0.12f, rgb(0xC4854F));
    p.circle(at, size * 0.5f, white);
    p.circle(at, size * 0.45f,
             Paint::radial(at + Vec2{0.18f, 0.24f} * size, size * 0.7f, urgent ? rgb(0xF2466E) : rgb(0x6A54AE),
                           urgent ? rgb(0x8E1740) : look::night));
    p.sparkle(fuse, size * (0.24f + 0.06f * look::sway(19, counter)), look::sun);
    p.text(std::to_string(counter), at, look::round(size * 0.62f, white));
}

}  // namespace Tovani::Game::BlockPuzzle
