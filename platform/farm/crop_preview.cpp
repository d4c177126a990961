/*
 * Loops a crop through its life: a timer raises the level, update() moves growth towards it, and
 * draw() paints the result on a farm bed.
 */
#include "platform/farm/crop_preview.h"

#include "engine/core/time.h"
#include "platform/farm/crop_picture.h"
#include "platform/farm/farm_scenery.h"

namespace Tovani {

using engine::Painter;

void Crops::start() {
    every(0.45f, 0.45f, [this] {
        // At level 7 the timer waits until growth has passed 7.9, then the level wraps to 0.
        if (RoseLevel < 7 || growth > 7.9f) OnRoseGrowing();
    });
}

void Crops::update() {
    // It lingers at the harvest.
    const float goal = static_cast<float>(RoseLevel + 1);
    // After the wrap the goal is 1, so min() drops growth from about 8 straight to 1. Above 7 the
    // slower rate makes the pause: 0.9 / 0.35, about 2.6 time units.
    growth = std::min(goal, growth + engine::Time::delta * (growth < 7 ? 2.3f : 0.35f));
}

void Crops::draw(Painter& p) {
    drawFarmBed(p, 0);
    // Growth beyond 7 only times the pause, so the picture is held at ripe.
    drawCrop(p, rose, std::min(growth, 7.0f), farmClock(), fruit);
}

}  // namespace Tovani
