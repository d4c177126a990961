/*
 * Paints the background behind the board from back to front: wall and table, the edge between
 * them, then sewing things. The height of the table's edge follows the linen, and everything else
 * on the wall side is placed from that edge. Decorations at the top and bottom appear when the
 * screen leaves room for them.
 */
#include "games/brain/cf/sewing_room.h"

#include "engine/scene/stage.h"
#include "games/brain/cf/link_dot.h"
#include "platform/kit/scenery/stripes.h"
#include "platform/look/hud.h"
#include "platform/look/rope.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

void drawSewingRoom(Painter& p, Rect screen, const look::Palette& palette) {
    const auto linen = stage().find<LinkDot>();
    const float top = screen.top() - look::Hud::below();
    // The edge lies 60 above half the linen's side, measured from its position. Without a LinkDot
    // on the stage, -140 takes the place of that position.
    const float edge = (linen ? linen->object().position().y : -140) + LinkDot::side / 2 + 60;
    const Color wood = mix(palette.field, palette.main, 0.3f), shade = palette.deep.alpha(0.12f);

    const Rect wall{screen.x, edge, screen.w, screen.top() - edge},
        table{screen.x, screen.y, screen.w, edge - screen.y};
    p.rect(wall, Paint::vertical(wall, mix(palette.sky, palette.field, 0.55f), palette.sky));
    drawStripes(p, wall, 60, 120, look::white.alpha(0.22f));
    p.rect(table, Paint::vertical(table, mix(wood, palette.main, 0.25f), wood));
    p.rect({screen.x, edge - 12, screen.w, 12}, look::lit(wood));

    // The shadow is painted before the picture so that it stays beneath. The foot is where a thing
    // stands: the yarn, of size 150, has its picture placed 67.5 higher.
    const auto thing = [&](const char* name, Vec2 foot, float size) {
        p.ellipse(foot + Vec2{-6, 4}, Vec2{0.46f, 0.1f} * size, shade);
        p.picture(name, foot + Vec2{0, size * 0.45f}, size);
    };
    thing("yarn", {-420, edge - 38}, 150);
    thing("thread", {316, edge - 34}, 108);
    thing("scissors", {440, edge - 38}, 128);

    if (top - edge > 420) {  // taller screens see what has been knitted
        const Vec2 from{screen.x, top - 40}, to{screen.right(), top - 10};
        const look::RopeLook line{.width = 6, .color = palette.main, .sag = 46};
        look::drawRope(p, from, to, line);
        static constexpr const char* knitted[] = {"socks", "scarf", "gloves", "dress"};
        for (int i = 0; i < 4; ++i) {
            // The pegs sit at 0.14, 0.38, 0.62 and 0.86 of the rope, evenly spaced and symmetrical
            // about its middle.
            const Vec2 peg = look::onRope(from, to, line, 0.14f + 0.24f * static_cast<float>(i));
            p.picture(knitted[i], peg - Vec2{0, 66}, 140);
            p.roundBox(Rect::centred(peg, {14, 44}), 6, look::sunLip);
        }
    }
    // These two stand 60 above the bottom of the screen, so they need one that reaches below
    // -1140.
    if (screen.y < -1140) {
        thing("basket", {-390, screen.y + 60}, 170);
        thing("teacup-without-handle", {400, screen.y + 60}, 120);
    }
}

}  // namespace Tovani::Game::Brain::CF
