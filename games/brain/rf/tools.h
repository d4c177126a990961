#pragma once
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::RF::Tools {

/// An alpha that goes softly from where it is to where it is sent.
class Fade {
public:
    float alpha() const { return engine::mix(from, to, engine::smoothstep(0, duration, began.since())); }
    void MakeTransparent(float wanted, float seconds) {
        if (wanted == to) return;
        from = alpha(), to = wanted, duration = seconds;
        began.mark();
    }

private:
    float from = 0, to = 0, duration = 1;
    look::Stamp began;
};

/// The scale `age` seconds into a pulse: up and back, then a quarter as far and half again as fast.
inline float ScalePingPong(float age, float maxScale, float duration) {
    const auto peak = [](float t) { return std::max(0.0f, 1 - std::fabs(t - 1)); };
    return 1 + (maxScale - 1) * (peak(age / duration) + peak((age - 2 * duration) * 1.5f / duration) / 4);
}

}  // namespace Tovani::Game::Brain::RF::Tools
