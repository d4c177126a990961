/*
 * Two eye-catching motions that both obey Ornaments::pace: at 0 the slides stay as they are and
 * the wobble has no swing.
 */
#include "platform/hub/goods/ad_motion.h"

#include "engine/scene/ornaments.h"

namespace Tovani {

void Slides::start() {
    const auto showOne = [this] {
        // index only grows and is wrapped here: with 3 slides, 4 shows slide 1. Without children
        // the loop body, and so the modulo by zero, is never reached.
        for (int i = 0; i < object().childCount(); ++i)
            object().childAt(i)->setActive(i == index % object().childCount());
    };
    showOne();
    every(hold, 2 + hold, [this, showOne] {
        if (engine::Ornaments::pace == 0) return;
        object().fadeTo(0, 1, engine::ease::inCubic).then([this, showOne] {
            ++index;
            showOne();
            object().fadeTo(1, 0.95f, engine::ease::outCubic);
        });
    });
}

void shakeForEver(engine::Object& button) {
    const auto shake = [&button](float t) {
        // Two full sine waves that die away. The swing is 0 at both t = 0 and t = 1, so the loop
        // has no jump.
        const float swing = 0.3f * engine::Ornaments::pace * std::sin(t * engine::toRadians(4 * 180)) * (1 - t);
        button.setScale({1 + swing, 1 - swing, 1});
    };
    engine::Tween::start(&button, 1, shake, engine::ease::linear).loop(-1, true);
}

}  // namespace Tovani
