/*
 * Paints the backdrop from back to front: wall, window and shelf, then floor, rug and toys. The
 * floor line and the tray lie at fixed offsets from the middle of the screen, so a taller screen
 * only gains room above and below them. What doesn't fit there shrinks or is left out.
 */
#include "games/eliminate/v2048/parlour.h"

#include "platform/kit/scenery/stripes.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::V2048 {

using namespace engine;

namespace {

void drawWindow(Painter& p, Vec2 at, const look::Palette& c) {
    const Rect frame = Rect::centred(at, {380, 420}), pane = frame.grown(-22);
    p.roundBox(frame, 60, white);
    p.roundBox(pane, 42, Paint::vertical(pane, mix(c.main, c.deep, 0.25f), mix(c.field, look::sunLight, 0.5f)));
    p.circle(at + Vec2{70, 90}, 46, look::sunLight);
    for (int i = 0; i < 5; ++i)
        p.sparkle(at + Vec2{-130.0f + 56 * i, 60.0f + look::scatter(i, 90)}, 9 + 2 * look::sway(2, i), white);
    // The bars come after the sun and stars so that they cross in front.
    p.rect({at.x - 7, pane.y, 14, pane.h}, white);
    p.rect({pane.x, at.y - 7, pane.w, 14}, white);
    for (const float side : {-1.0f, 1.0f}) {  // the curtains stir
        // Only the lower corners take the hem; the upper ones stay at the rail. Multiplying by
        // side mirrors the pair.
        const float hem = 6 * look::sway(0.9f, side);
        p.polygon({{at.x + side * 215, frame.top() + 26},
                   {at.x + side * 84, frame.top() + 26},
                   {at.x + side * (158 + hem), at.y - 40},
                   {at.x + side * (176 + hem), frame.y - 30},
                   {at.x + side * 232, frame.y - 30}},
                  mix(c.pop, white, 0.35f));
    }
    p.roundBox({at.x - 250, frame.top() + 10, 500, 26}, 13, mix(c.main, c.deep, 0.2f));
}

void drawShelf(Painter& p, Vec2 at, const look::Palette& c) {
    p.roundBox({at.x - 190, at.y - 24, 380, 28}, 12, mix(c.main, c.field, 0.35f));
    constexpr const char* things[]{"potted-plant", "books", "teapot"};
    for (int i = 0; i < 3; ++i) p.picture(things[i], at + Vec2{-122.0f + 122 * i, 56}, 116);
}

}  // namespace

void drawParlour(Painter& p, Rect all, const look::Palette& c) {
    const Vec2 middle = all.centre();
    // The tray's top edge is at 352 because Field sets its middle at -140 and half its side is
    // 492. Room is what is left below the goals, which end at -864.
    const float floor = middle.y - 600, tray = middle.y + 352, room = middle.y - 880 - all.y;
    p.rect({all.x, floor, all.w, all.top() - floor}, Paint::vertical(all, c.sky, mix(c.sky, c.field, 0.7f)));
    drawStripes(p, {all.x, floor, all.w, all.top() - floor}, 60, 120, white.alpha(0.3f));
    // Between the tray and the HUD.
    const float size = std::min(1.0f, (all.top() - look::Hud::below() - tray) / 490);
    // Scaling from the tray's edge keeps the window just above it: with 245 free, it is drawn at
    // half size.
    p.push({middle.x + 270, tray}, 0, {size, size});
    drawWindow(p, {0, 250}, c);
    p.pop();
    if (all.h > 2100) drawShelf(p, {middle.x - 260, tray + 330}, c);

    const Rect boards{all.x, all.y, all.w, floor - all.y};
    p.rect(boards, Paint::vertical(boards, mix(c.field, c.main, 0.18f), mix(c.field, c.main, 0.42f)));
    p.rect({all.x, floor, all.w, 34}, white.alpha(0.8f));
    p.ellipse({middle.x, floor - 190}, {660, 210}, mix(c.pop, white, 0.55f));
    p.ellipse({middle.x, floor - 190}, {600, 176}, mix(c.pop, white, 0.75f));
    // A screen shorter than 2020 leaves less than 130 here, and the toys are dropped.
    if (room < 130) return;
    const float toy = std::min(210.0f, 0.8f * room), y = all.y + 0.56f * room;
    p.picture("yarn", Vec2{middle.x - 330, y}, toy, white, 8 * look::sway(1.1f));
    p.picture("basket", Vec2{middle.x + 20, y}, toy);
    p.picture("fish", Vec2{middle.x + 350, y}, 0.8f * toy, white, 6 * look::sway(1.7f, 1));
}

}  // namespace Tovani::Game::Eliminate::V2048
