/*
 * Moves a picture through `lift`, `flat` and `tilt`, which one tween at a time writes and `draw`
 * reads.
 */
#include "platform/look/friend.h"

namespace look {

using engine::Painter, engine::Tween, engine::Vec2;
namespace ease = engine::ease;

void Friend::hop() {
    motion.stop();
    tilt = 0;
    motion = Tween::start(
        &object(), 0.42f,
        [this](float t) {
            lift = std::sin(t * engine::pi) * 0.36f;
            // Squashed by up to 0.18 at take-off and landing, stretched by 0.08 in the air.
            flat = t < 0.15f ? t * 1.2f : t > 0.85f ? (1 - t) * 1.2f : -0.08f;
            if (t == 1) lift = flat = 0;
        },
        ease::linear);
}

void Friend::droop() {
    motion.stop();
    motion = engine::number(
        object(), 0, 1, 0.4f, [this](float t) { flat = 0.14f * t, tilt = -11 * t, lift = 0; }, ease::outCubic);
}

void Friend::cheerUp() {
    motion.stop();
    lift = flat = tilt = 0;
}

void Friend::draw(Painter& p) {
    // The origin is at the feet, so squashing keeps them on the ground.
    p.push({0, lift * height}, tilt, {1 + flat, 1 - flat});
    p.picture(face, Vec2{0, height / 2}, height);
    p.pop();
}

}  // namespace look
