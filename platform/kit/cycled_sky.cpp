/*
 * Draws a sky that drifts through a round of colours, with the game's scenery in front of it.
 * update() only adds to the age, from which draw() works out the colour. Sky and scenery share the
 * same screen units, which hold until the pop at the end.
 */
#include "platform/kit/cycled_sky.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/backdrop.h"

namespace Tovani::Game {

using namespace engine;

Color cycledColor(int first, float seconds) {
    constexpr uint32_t colors[]{0xBD261B, 0xF26E37, 0xD1BC31, 0x347B24, 0x42BBF9,
                                0x4B55DE, 0x9028C1, 0xDE54AA, 0xF95984};
    const float blends = seconds / 10;
    // The whole part picks the colour, the fraction blends it into the next: first 8 at 15 seconds
    // gives index 9, so halfway from colour 0 to colour 1.
    const int index = first + static_cast<int>(blends);
    return mix(rgb(colors[index % 9]), rgb(colors[(index + 1) % 9]), blends - std::floor(blends));
}

CycledSky::CycledSky(const look::Palette& palette, float strength, Scenery scenery)
    : palette(palette), strength(strength), scenery(std::move(scenery)), first(dice().range(0, 8)) {}

void CycledSky::awake() {
    if (auto backdrop = stage().find<look::Backdrop>()) backdrop->setEnabled(false);
}

void CycledSky::update() { age += Time::delta; }

void CycledSky::draw(Painter& p) {
    const Rect seen = Camera::main()->visible();
    // Made bright first, so that the dark colours don't turn the sky grey.
    Color color = cycledColor(first, age);
    // Dividing by the largest channel keeps the proportions: 0.2, 0.4, 0.8 become 0.25, 0.5, 1. No
    // colour of the round is black, so it isn't 0.
    const float brightest = std::max({color.r, color.g, color.b});
    color = {color.r / brightest, color.g / brightest, color.b / brightest};
    const auto [screen, unit] = pushScreenUnits(p, seen);
    p.rect(screen.grown(40),  // a shaken camera sees beyond the edges
           Paint::vertical(screen, mix(white, color, strength),
                           mix(mix(palette.sky, look::paper, 0.7f), color, strength * 0.15f)));
    scenery(p, screen, seen.centre().y / unit);
    p.pop();
}

}  // namespace Tovani::Game
