/*
 * Paints the breakfast scene: sky and checked cloth, the tray, and biscuits with letters on them.
 * Biscuits and letters are drawn in fixed units and scaled to the wanted side between push and
 * pop, so their proportions hold at every size. A word is a row of both, tilted and bobbing.
 */
#include "games/brain/wg/breakfast.h"

#include "platform/kit/scenery/stripes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

void drawTable(Painter& p, Rect screen, const look::Palette& palette) {
    constexpr float check = 108;
    // The cloth fills the lower 60 percent of the screen, for example 1200 of 2000 units.
    const Rect cloth{screen.x, screen.y, screen.w, screen.h * 0.6f};
    look::drawSky(p, screen, {.light = {400, screen.top() - 260}, .sun = 110},
                  {{{-360, screen.top() - 300}, 340, 0.8f}, {{250, screen.top() - 560}, 420, 0.6f}});
    p.rect({cloth.x, cloth.top(), cloth.w, 14}, palette.main);
    drawChecks(p, cloth, check, 2 * check, palette.main.alpha(0.24f));
}

void drawTray(Painter& p, Rect box, const look::Palette& palette) {
    const Color rim = look::lit(palette.pop), lip = look::shaded(palette.pop);
    look::floatShadow(p, {box.x, box.y - 16, box.w, box.h}, 72);
    // The handles come before the tray, which then covers the inner 32 of their 76 units.
    for (float x : {box.x - 6, box.right() + 6})
        p.roundBox(Rect::centred({x, box.centre().y}, {76, box.h * 0.36f}), 38, lip);
    look::lipBox(p, box, 72, rim, mix(rim, palette.pop, 0.5f), lip, 16);
    const Rect hollow = box.grown(-22);
    p.roundBox(hollow, 54, Paint::vertical(hollow, mix(palette.pop, lip, 0.6f), palette.pop));
}

void drawBiscuit(Painter& p, Vec2 at, float side, bool selected, float degrees) {
    const Color light = selected ? look::lit(jam) : rgb(0xFFEBC0), baked = selected ? jam : rgb(0xFFCB66),
                crust = selected ? look::shaded(jam) : rgb(0xD98A2B);
    // 100 units make one side, so a side of 150 scales everything by 1.5.
    p.push(at, degrees, Vec2{side, side} / 100);
    look::lipBox(p, {-48, -44, 96, 92}, 22, baked, mix(baked, crust, 0.3f), crust, 7);
    // Only larger biscuits get the scalloped rim, three bumps on each edge. Edge 2 is turned by
    // 180 degrees to the bottom and takes the darker blend. The face drawn afterwards covers their
    // inner parts.
    if (side > 110)
        for (int edge = 0; edge < 4; ++edge)
            for (float along : {-22.0f, 0.0f, 22.0f})
                p.circle(Vec2{along, 37}.rotated(edge * 90.0f) + Vec2{0, 2}, 12.5f,
                         edge == 2 ? mix(baked, crust, 0.3f) : baked);
    const Rect face{-39, -35, 78, 75};
    p.roundBox(face, 17, Paint::vertical(face, light, mix(light, baked, 0.5f)));
    if (side > 110)
        for (float x : {-29.0f, 29.0f})
            for (float y : {-25.0f, 30.0f}) p.circle({x, y}, 2.6f, crust.alpha(0.6f));
    p.pop();
}

void drawLetter(Painter& p, Vec2 at, float side, char letter, Color color) {
    // Here 200 units make one side, unlike the biscuit's 100, so the 124 text size is 62 percent
    // of the side.
    p.push(at, 0, Vec2{side, side} / 200);
    p.text({&letter, 1}, {0, 5}, look::round(124, color));
    p.pop();
}

void drawBiscuitWord(Painter& p, Vec2 middle, float side, std::string_view word) {
    for (int i = 0; i < std::ssize(word); ++i) {
        // Centres the row: four letters sit at -1.5, -0.5, 0.5 and 1.5 steps of 1.08 sides.
        const Vec2 at = middle + Vec2{(i - (word.size() - 1) / 2.0f) * side * 1.08f, 8 * look::sway(3, i)};
        drawBiscuit(p, at, side, false, i % 2 ? 5 : -5);
        drawLetter(p, at, side, word[i]);
    }
}

}  // namespace Tovani::Game::Brain::WG
