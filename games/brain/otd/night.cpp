/*
 * Paints a moon with darker spots and a band of stars, all measured from the left and top edges of
 * the object's rectangle, so they keep their place when its size changes.
 */
#include "games/brain/otd/night.h"

#include "engine/scene/object.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::OTD {

using namespace engine;

void Night::draw(Painter& p) {
    const Rect sky = object().rect();
    const Vec2 moon{sky.x + 196, sky.top() - 400};
    look::drawStars(p, {sky.x, sky.top() - 720, sky.w, 470}, 10);
    const Color light = rgb(0xFFF6DC);
    look::drawSky(p, sky, {.light = moon, .reach = 330, .glow = light.alpha(0.22f), .sun = 84, .sunColor = light});
    // Follows drawSky(), whose disc would otherwise cover the spots.
    p.circle(moon + Vec2{-26, 18}, 15, mix(light, palette.field, 0.22f));
    p.circle(moon + Vec2{22, -24}, 20, mix(light, palette.field, 0.22f));
    p.circle(moon + Vec2{34, 26}, 10, mix(light, palette.field, 0.22f));
}

}  // namespace Tovani::Game::Brain::OTD
