/*
 * Paints the castle, its balcony and the picnic lawn, and converts places in the rules to screen
 * positions. The three public draw methods are separate so that the caller can put figures between
 * the layers, such as someone behind the balcony. They take their heights from seen(), the balcony
 * at 2.75 and the grass at lawn, so the scenery keeps in line with whatever the rules move.
 */
#include "games/crackpot/fd/castle.h"

#include "engine/scene/stage.h"
#include "platform/kit/ridge.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Crackpot::FD {

using namespace engine;

// One unit of the rules is 180 on the screen, and the origin lies 70 below the middle, lower still
// on taller screens. At a height of 1920 the balcony's 2.75 becomes 495 - 70 = 425; at 2220
// another 90 comes off.
Vec2 seen(Vec2 place) { return place * unit - Vec2{0, 70 + 0.3f * (stage().screen().y - 1920)}; }

Vec2 signPlace(float side) { return {side * 376, stage().screen().y / 2 - look::Hud::below() - 4}; }

void Castle::drawBehind() const {
    const float top = seen({0, 2.75f}).y, foot = seen({0, lawn}).y;
    look::drawSky(p, {all.x, top, all.w, all.top() - top}, {c.field, c.sky, {300, top + 260}, 380},
                  {{{-230, top + 240}, 250, 0.7f}, {{250, top + 150}, 200, 0.7f}, {{-40, top + 500}, 280, 0.4f}});
    for (Vec2 spire : {Vec2{-470, 150}, {-310, 70}, {300, 40}, {460, 190}}) {
        // The last term is zero when the painted area is 1968 high, which is a 1920 screen with 24
        // added at both ends; on taller ones the spires stretch upwards.
        const Vec2 eaves{spire.x, top + spire.y + 0.4f * (all.h - 1968)};
        p.rect({eaves.x - 56, top, 112, eaves.y - top}, mix(c.field, c.main, 0.12f));
        p.roundBox(Rect::centred(eaves - Vec2{0, 56}, {30, 56}), {15, 15, 4, 4}, c.sky);
        p.polygon({eaves + Vec2{-76, 0}, eaves + Vec2{76, 0}, eaves + Vec2{0, 130}}, mix(c.pop, c.sky, 0.55f));
    }
    const Rect wall{all.x, foot, all.w, top - foot};
    const Color stone = mix(c.sky, c.field, 0.2f);
    p.rect(wall, Paint::vertical(wall, mix(c.sky, c.field, 0.45f), stone));
    for (int i = 0; i < 30; ++i) {
        // The scattered height is rounded to courses of 56, so the stones lie in rows: one that
        // falls 100 above the foot moves to the second course, at foot + 168.
        const Vec2 at = look::scatter(i, {-440, foot + 30, 800, wall.h - 190});
        p.roundBox({at.x, foot + 56 * std::round((at.y - foot) / 56), 96, 44}, 14,
                   (i % 3 ? white : c.main).alpha(i % 3 ? 0.4f : 0.14f));
    }
    drawGate();
    for (float side : {-1.0f, 1.0f}) drawTower(side);
}

// A great arch, with the country seen through it.
void Castle::drawGate() const {
    const float foot = seen({0, lawn}).y;
    const Rect gate{-280, foot, 560, 800};
    // A corner radius of half the width makes the top a true semicircle. The surround is 46 wider
    // all round, so its radius has to be 280 + 46 = 326.
    const Corners arch{280, 280, 0, 0};
    p.roundBox({gate.x - 46, foot, gate.w + 92, gate.h + 46}, {326, 326, 0, 0}, mix(c.field, c.main, 0.1f));
    // Joints between the arch stones, from 20 to 160 degrees about the semicircle's centre. They
    // end at 323, just inside the surround's edge.
    for (int i = 1; i < 9; ++i) {
        const Vec2 out = Vec2{1, 0}.rotated(20.0f * i), middle{0, gate.top() - 280};
        p.line(middle + out * 280, middle + out * 323, 6, c.sky);
    }
    p.roundBox(gate, arch, Paint::vertical(gate, mix(c.pop, white, 0.62f), look::paper));
    look::drawCloud(p, {70 + 20 * look::sway(0.4f), foot + 600}, 220, white.alpha(0.8f));
    look::drawCloud(p, {-130 + 16 * look::sway(0.3f, 1), foot + 460}, 170, white.alpha(0.7f));
    const Color green = mix(look::leaf, look::sunLight, 0.3f);
    Ridge{foot + 230, 50, 520, 90}.draw(p, gate, mix(c.pop, look::paper, 0.62f), look::paper);
    look::drawTree(p, {190, foot + 110}, 170, mix(green, look::paper, 0.3f), c.field);
    look::drawTree(p, {-200, foot + 90}, 130, mix(green, look::paper, 0.3f), c.field);
    // The near ridge comes last so that it covers the feet of the trees.
    Ridge{foot + 110, 34, 600, 420}.draw(p, gate, mix(green, look::paper, 0.55f), mix(green, look::paper, 0.3f));
}

void Castle::drawTower(float side) const {
    const float foot = seen({0, lawn}).y, top = seen({0, 2.75f}).y, x = side * 510;
    const Rect shaft{x - 90, foot, 180, top - foot};
    p.roundBox(
        shaft, 0,
        Paint::linear({shaft.x, 0}, mix(c.main, c.field, 0.3f), {shaft.right(), 0}, mix(c.main, c.field, 0.75f)));
    // Window and flag are shifted towards the middle of the screen, whichever side the tower is
    // on.
    const Vec2 window{x - side * 30, foot + 470}, flag{x - side * 34, top - 190};
    p.roundBox(Rect::centred(window, {62, 116}), {31, 31, 8, 8}, c.shaded());
    p.roundBox(Rect::centred(window - Vec2{0, 62}, {86, 18}), 9, c.sky);
    // Only the lower edge moves with the wave, since the upper one hangs from the pole. The second
    // argument is 0 on the left and 2 on the right, so the two flags differ.
    const float wave = 6 * look::sway(1.6f, static_cast<int>(side) + 1);
    p.polygon({flag + Vec2{-44, 0}, flag + Vec2{44, 0}, flag + Vec2{44 + wave, -230}, flag + Vec2{wave, -190},
               flag + Vec2{wave - 44, -230}},
              c.pop);
    p.line(flag - Vec2{52, 0}, flag + Vec2{52, 0}, 12, c.shaded());
    p.picture("ui/crown", flag - Vec2{0, 90}, 56, c.sky);
    for (int i = 0; i < 9; ++i)  // ivy
        p.circle({x - side * (40 + look::scatter(i, 90) - 7.0f * i), foot + 26.0f * i}, 44 - 2.6f * i,
                 i % 2 ? look::leaf : look::lit(look::leaf));
}

void Castle::drawBalcony() const {
    const float y = seen({0, 2.75f}).y;
    p.rect({all.x, y - 150, all.w, 70}, Paint::linear({0, y - 80}, c.deep.alpha(0.25f), {0, y - 150}, c.deep.alpha(0)));
    for (int i = -4; i <= 4; ++i) {
        // Brackets and knobs are drawn before the slab, which covers their inner ends and leaves
        // them sticking out below and above.
        p.roundBox({135.0f * i - 22, y - 122, 44, 60}, {0, 0, 22, 22}, c.shaded());
        p.roundBox({135.0f * i - 42, y - 10, 84, 44}, 14, c.lit());
    }
    look::lipBox(p, {all.x - 20, y - 70, all.w + 40, 72}, 0, c.lit(), c.main, c.shaded(), 14);
    // Half discs hang along the slab; the strip drawn after them covers their straight edges.
    for (int i = -6; i < 6; ++i) p.pie({90.0f * i + 45, y - 24}, 38, 180, 360, i % 2 ? look::paper : c.pop);
    p.rect({all.x, y - 28, all.w, 8}, look::paper);
}

void Castle::drawPicnic() const {
    const float y = seen({0, lawn}).y;
    const Rect grass{all.x, all.y, all.w, y - all.y};
    p.rect(grass, Paint::vertical(grass, mix(look::leaf, look::sunLight, 0.35f), mix(look::leaf, look::leafLip, 0.6f)));
    // Gives the crossings of a 9 by 4 chequered cloth, with row 0 the farthest. Columns widen from
    // 78 to 110 towards the viewer, so the cloth is 702 across at the back and 990 in front.
    const auto corner = [y](int column, int row) {
        return Vec2{(column - 4.5f) * (78 + 8.0f * row), y - 50 - 42.0f * row};
    };
    // The same outline with its front edge 12 lower goes underneath, and the part left showing
    // gives the cloth its thickness.
    p.polygon({corner(0, 0), corner(9, 0), corner(9, 4) - Vec2{0, 12}, corner(0, 4) - Vec2{0, 12}}, look::leafLip);
    p.polygon({corner(0, 0), corner(9, 0), corner(9, 4), corner(0, 4)}, look::paper);
    // Starting at column 0 or 1 by turns makes the chequers; the squares left out show the paper
    // colour beneath.
    for (int row = 0; row < 4; ++row)
        for (int column = row % 2; column < 9; column += 2)
            p.polygon(
                {corner(column, row), corner(column + 1, row), corner(column + 1, row + 1), corner(column, row + 1)},
                mix(look::berry, c.field, 0.45f));
    p.picture("basket", Vec2{-350, y - 110}, 170);
    p.picture("teapot", Vec2{350, y - 130}, 130);
    for (int i = 0; i < 6; ++i)
        look::drawFlower(p, {(i % 2 ? 1 : -1) * (450 + look::scatter(i, 70)), y - 60 - 38.0f * i}, 62, white,
                         look::leafLip);
}

}  // namespace Tovani::Game::Crackpot::FD
