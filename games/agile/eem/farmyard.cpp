/*
 * Paints the yard behind the game from back to front, from the sky over henhouse and brook to the
 * nests and the sunflowers at the sides. It changes no state: motion comes from the clock, the
 * sways and the mark in robbed, which the board sets.
 */
#include "games/agile/eem/farmyard.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::EEM {

using namespace engine;

void Farmyard::drawHen(Painter& p, Vec2 foot, int index) const {
    // Only sway values above 0.75 count, so a hen pecks briefly and rests in between.
    const float fright = robbed.hump(0.4f), peck = smoothstep(0.75f, 1, look::sway(2.2f, index));
    // One sign mirrors both picture and tilt, so that the hens on either side match.
    const float inwards = foot.x < 0 ? 1 : -1;
    p.push(foot + Vec2{0, 46 * fright}, inwards * (16 * fright - 30 * peck), {inwards, 1});
    p.picture("hen", Vec2{0, 62}, 136);
    p.pop();
}

void Farmyard::draw(Painter& p, Rect screen, float pitch, const look::Palette& c) const {
    constexpr float side = 1120, horizon = 700;
    const Rect sky{screen.x, horizon, screen.w, screen.top() - horizon};
    look::drawSky(p, sky, {mix(c.field, c.sky, 0.3f), c.sky, {330, 900}, 300, white.alpha(0.6f), 74},
                  {{{-340, 900}, 200}, {{-200, 1190}, 260}, {{380, 1130}, 200}});
    // Fills the screen below the brook with 2 units of overlap: a bottom of -1300 gives a height
    // of 182, up to -1118.
    if (screen.y < -side) p.rect({screen.x, screen.y, screen.w, 2 - side - screen.y}, look::leafLip);
    henhouse.draw(p, {-side / 2, -1, side, side});
    brook.draw(p, {-side / 2, -side, side, side});
    for (int i = 0; i < 12; ++i) {
        // The index settles where a line starts, and time carries it left by 46 units a second.
        const float x = comingRound(look::scatter(i, 1240) - 46 * static_cast<float>(Time::now), 1240);
        const Vec2 at{x, -672 - look::scatter(i, 52, 1)};
        p.line(at, at + Vec2{34 + look::scatter(i, 40, 2), 0}, 6, white.alpha(0.4f));
    }
    for (float lane : {-pitch, 0.0f, pitch}) p.picture("footbridge", Vec2{lane, -632}, 340);
    drawHen(p, {-484, 440}, 0);
    drawHen(p, {462, 346}, 1);
    p.picture("nest-box", Vec2{}, 860);
    for (float y : {pitch, 0.0f, -pitch})
        for (float x : {-pitch, 0.0f, pitch}) p.picture("nest", Vec2{x, y}, 240);
    for (float edge : {-1.0f, 1.0f}) {
        p.push({edge * 470, screen.y - 10}, 2.5f * look::sway(1.2f, edge > 0), {-edge, 1});
        p.picture("sunflowers", Vec2{0, 170}, 340 + 20 * edge);
        p.pop();
    }
}

}  // namespace Tovani::Game::Agile::EEM
