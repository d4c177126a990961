/*
 * Paints the sweet shop behind the candy. drawShop works from back to front: back wall, shelves,
 * window, pipes, counter and awning. The awning's lower edge, set below the HUD, limits the other
 * parts; they run up behind it, so it has to be painted last. Sizes fit a width of 1080.
 */
#include "games/agile/cr/shop.h"

#include "platform/kit/sheet.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CR {

using namespace engine;

namespace {

constexpr float counterTop = -600, shelfHeight = 250;

void drawWindow(Painter& p, float top, const look::Palette& c) {
    const Rect pane{-226, counterTop, 452, top - counterTop};
    // The corner radius 226 is half the pane's width, which makes the top a half circle. The two
    // frames add their margins, 30 and 12, to the radius too, so that their rims stay even.
    p.roundBox(pane.grown(30), {256, 256, 0, 0}, mix(c.main, c.deep, 0.3f));
    p.roundBox(pane.grown(12), {238, 238, 0, 0}, look::paper);
    p.pushClip(pane, {226, 226, 0, 0});
    p.pictureRegion("shop-window", {0, 0, 1, 1}, {-300, -480, 600, top + 480});
    p.popClip();
}

void drawShelves(Painter& p, float top, const look::Palette& c) {
    const Sheet goods{"shelves"};
    // Rows start at the counter and go up in steps of 250; the last may reach past top, where the
    // awning covers it.
    for (int row = 0; counterTop + shelfHeight * row < top; ++row)
        for (int side : {-1, 1}) {
            const Vec2 foot{friendsPlace.x * side, counterTop + shelfHeight * row};
            const Rect niche{foot.x - 144, foot.y, 288, shelfHeight};
            // An exact comparison: friendsPlace must lie on this grid, at -600 plus a multiple of
            // 250, or its niche is filled with goods. Elsewhere the right side is two pictures
            // ahead of the left, so a row never shows the same one twice.
            const bool friends = foot == friendsPlace;
            p.rect(niche, Paint::vertical(niche, mix(c.deep, look::night, 0.55f), mix(c.deep, c.main, 0.2f)));
            if (friends) p.glow(niche.centre(), {170, 150}, look::sunLight.alpha(0.7f));
            // The lower ones stand in the shade, so that the candy is seen first.
            else
                goods.draw(p, (row + (side > 0 ? 2 : 0)) % 4, foot + Vec2{0, 97}, 282,
                           mix(c.lit(), white, clamp01(0.3f * row)));
            p.rect({niche.x, foot.y - 24, niche.w, 24}, mix(c.main, c.deep, 0.3f));
            p.rect({niche.x, foot.y - 8, niche.w, 8}, c.lit());
            // Bulbs at 42, 110, 178 and 246 leave 42 at either end of the 288 wide niche.
            for (int i = 0; i < 4; ++i) {
                const Vec2 bulb{niche.x + 42 + 68.0f * i, foot.y - 26};
                p.glow(bulb, {34, 34}, look::sunLight.alpha(0.45f + 0.25f * look::sway(3, row + i)));
                p.circle(bulb, 8, look::lit(look::sunLight));
            }
        }
}

void drawAwning(Painter& p, Rect all, float edge, const look::Palette& c) {
    // Nine stripes of 120 fill 1080, with paper at both ends; a corner radius of 60 rounds each
    // lower end into a half circle.
    for (int i = 0; i < 9; ++i) {
        const Rect stripe{all.x + 120.0f * i, edge - 50, 120, all.top() - edge + 50};
        const Color cloth = i % 2 ? c.field : look::paper;
        p.circle({stripe.centre().x - 6, edge - 8}, 62, c.deep.alpha(0.3f));
        p.roundBox(stripe, {0, 0, 60, 60}, Paint::vertical(stripe, mix(cloth, c.field, 0.45f), cloth));
    }
}

void drawCounter(Painter& p, Rect all, const look::Palette& c) {
    const Rect front{all.x, all.y, all.w, counterTop - all.y};
    const Color chocolate = mix(mix(c.deep, look::sunLip, 0.3f), look::night, 0.3f);
    p.rect(front, mix(chocolate, look::night, 0.45f));
    // Goes on to 150 below the lower edge, so that a row cut off by the screen is still painted.
    for (float y = counterTop - 200; y > all.y - 150; y -= 160)
        for (int i = 0; i < 6; ++i)
            look::lipBox(p, {all.x + 10 + 180.0f * i, y, 160, 130}, 22, mix(chocolate, c.lit(), 0.22f), chocolate,
                         mix(chocolate, look::night, 0.25f), 12);
    // 15 drips, 72 apart but 73 wide, overlap by one so that no gap shows between them.
    for (int i = 0; i < 15; ++i) {
        const float drip = 76 + look::scatter(i, 70);
        p.roundBox({all.x + 72.0f * i, counterTop - drip, 73, drip}, {0, 0, 36, 36}, c.lit());
    }
    // Painted after the drips, to cover their upper ends.
    look::lipBox(p, {all.x - 20, counterTop - 34, all.w + 40, 40}, 12, white, look::paper, c.main, 12);
}

}  // namespace

void drawShop(Painter& p, Rect all, const look::Palette& c) {
    const float edge = all.top() - look::Hud::below() + 20;
    // Reaches 60 above edge, behind the awning, so no gap opens between the scallops.
    p.rect({-260, 300, 520, edge - 240}, mix(c.deep, look::night, 0.3f));
    drawShelves(p, edge, c);
    drawWindow(p, edge - 70, c);
    for (float x : {-206.0f, 206.0f})
        p.rect({x - 17, 590, 34, edge - 590},
               Paint::linear({x - 17, 0}, look::sunLip, {x + 8, 0}, look::sunLight));  // the machine's pipes
    drawCounter(p, all, c);
    drawAwning(p, all, edge, c);
}

}  // namespace Tovani::Game::Agile::CR
