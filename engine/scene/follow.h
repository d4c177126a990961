/*
 * Moves a value smoothly towards a target, keeping the velocity between calls, so each follower
 * needs its own instance.
 */
#pragma once
#include <algorithm>

namespace engine {

/// Critically damped follow of a moving target; one for all cameras and chasers.
template <class V>
struct Follow {
    V velocity{};
    V operator()(V position, V target, float seconds, float dt) {
        if (dt <= 0) return position;
        float w = 2 / std::max(seconds, 1e-4f), x = w * dt;
        // Approximates exp(-x) and stays between 0 and 1 for long steps too.
        float e = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        V d = position - target, k = (velocity + d * w) * dt;
        velocity = (velocity - k * w) * e;
        V next = target + (d + k) * e;
        // A changed sign means the target was passed; it stops there at rest.
        if (overshoots(d, next - target)) {
            velocity = V{};
            return target;
        }
        return next;
    }

private:
    static bool overshoots(float before, float after) { return before * after < 0; }
    template <class U>
    static bool overshoots(U before, U after) {
        return dot(before, after) < 0;
    }
};

}  // namespace engine
