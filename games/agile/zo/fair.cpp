#include "games/agile/zo/fair.h"

#include "platform/look/rope.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::ZO {

using namespace engine;

namespace {

void drawTent(Painter& p, Vec2 foot, float width, Color cloth, Color stripe, Color flag) {
    // The proportions follow from the width: 330 gives walls of 165 and a roof of about 139.
    const float walls = width * 0.5f, roof = width * 0.42f, half = width / 2;
    const Vec2 top = foot + Vec2{0, walls + roof};
    p.line(top, top + Vec2{0, width * 0.16f}, 7, stripe);
    p.polygon({top + Vec2{0, width * 0.17f}, top + Vec2{width * 0.16f, width * 0.12f}, top + Vec2{0, width * 0.06f}},
              flag);
    constexpr int strips = 6;
    for (int i = 0; i < strips; ++i) {
        // The cast keeps the division from being a whole-number one, which would put each strip at
        // the left edge. The walls use 0.9 of this width, so the roof juts out.
        const float from = (static_cast<float>(i) / strips - 0.5f) * width, to = from + width / strips;
        const Color color = i % 2 ? stripe : cloth;
        p.polygon({foot + Vec2{from * 0.9f, 0}, foot + Vec2{to * 0.9f, 0}, foot + Vec2{to * 0.9f, walls},
                   foot + Vec2{from * 0.9f, walls}},
                  color);
        p.polygon({top, foot + Vec2{from, walls}, foot + Vec2{to, walls}}, mix(color, white, 0.15f));
        // The radius is half a strip, so the scallops along the eaves just touch: 27.5 for strips
        // of 55.
        p.circle(foot + Vec2{(from + to) / 2, walls}, half / strips, mix(color, white, 0.15f));
    }
}

// Hangs between two points; every second thing on it is a bulb, the others are pennants.
void drawString(Painter& p, Vec2 from, Vec2 to, float sag, const look::Palette& c) {
    constexpr int count = 13;
    const Color cloths[]{c.pop, c.main, white};
    // The same look goes to drawRope() and onRope(), which keeps the hangings on the line when the
    // sag changes.
    const look::RopeLook rope{5, mix(c.field, c.deep, 0.3f), sag};
    look::drawRope(p, from, to, rope);
    // Starts at 1 and stops before `count`, leaving the two fastening points bare; that makes six
    // pennants and six bulbs.
    for (int i = 1; i < count; ++i) {
        const Vec2 at = look::onRope(from, to, rope, static_cast<float>(i) / count);
        if (i % 2) {
            // The halved index steps through the cloths: pennants 1, 3 and 5 take the first,
            // second and third, and 7 starts over.
            p.polygon({at + Vec2{-24, 0}, at + Vec2{24, 0}, at + Vec2{4 * look::sway(1.6f, i), -52}},
                      mix(cloths[i / 2 % 3], c.field, 0.35f));
            continue;
        }
        const float shine = 0.5f + 0.5f * look::sway(2, i);
        p.glow(at - Vec2{0, 18}, {52, 52}, look::sunLight.alpha(0.3f + 0.3f * shine));
        p.circle(at - Vec2{0, 18}, 13, mix(look::sunLight, white, 0.5f));
    }
}

}  // namespace

void drawFair(Painter& p, Rect all, const look::Palette& c) {
    const float ground = all.centre().y - 630;
    look::drawSky(p, {all.x, ground, all.w, all.top() - ground}, {c.field, c.sky, {all.x + 790, ground + 560}, 620},
                  {{{all.x + 150, all.top() - 420}, 260}, {{all.x + 960, all.top() - 560}, 220}});

    const Color far = mix(c.sky, c.main, 0.28f);
    // Centred on the ground line; the grass painted later hides the lower halves, and also the
    // lowest 10 of the tents.
    p.ellipse({all.x + 200, ground}, {420, 190}, far);
    p.ellipse({all.right() - 160, ground}, {460, 150}, mix(far, c.main, 0.08f));
    drawTent(p, {all.x + 110, ground - 10}, 330, mix(c.field, white, 0.45f), mix(c.field, c.main, 0.35f),
             mix(c.pop, c.field, 0.3f));
    drawTent(p, {all.right() - 90, ground - 10}, 380, mix(c.field, white, 0.45f), mix(c.pop, c.field, 0.55f),
             mix(c.main, c.field, 0.3f));

    const float top = all.top() - 318;
    // Both ends lie 20 outside the rectangle, so the fastenings don't show.
    drawString(p, {all.x - 20, top}, {all.right() + 20, top + 16}, 62, c);

    const Rect grass{all.x, all.y, all.w, ground - all.y};
    p.rect(grass, Paint::vertical(grass, mix(c.field, c.main, 0.3f), mix(c.main, c.deep, 0.12f)));
    p.ellipse({all.centre().x, ground - 190}, {470, 74}, mix(c.main, c.deep, 0.3f).alpha(0.35f));
    for (int i = 0; i < 26; ++i) {  // confetti of earlier winners
        // Position and turn depend on the index, so that a piece doesn't jump about between
        // frames.
        p.push(look::scatter(i, {all.x, ground - 306, all.w, 270}), look::scatter(i, 360, 2));
        p.roundBox({-12, -4, 24, 8}, 4, (i % 3 ? i % 3 == 1 ? c.pop : white : c.sky).alpha(0.5f));
        p.pop();
    }
}

}  // namespace Tovani::Game::Agile::ZO
