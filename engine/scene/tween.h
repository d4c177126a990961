#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/ref.h"
#include "engine/scene/ease.h"

namespace engine {

class Object;

/// A running change of something over time; ends on the exact value. Cheap to copy, safe to forget.
/// Most are started on objects: `tile.moveTo(cell, 0.08f, ease::outQuad).then([] { ... })`.
class Tween {
public:
    using Apply = std::function<void(float)>;  ///< 0 to 1, eased; may go beyond for elastic and back easings

    Tween() = default;
    /// Calls `apply` every frame while `host` lives (no host: until the scene ends).
    static Tween start(Object* host, float seconds, Apply apply, Ease ease = ease::standard);

    Tween& delay(float seconds);
    Tween& ease(Ease e);
    Tween& loop(int times = -1, bool thereAndBack = false);  ///< -1: endless
    Tween& realTime();                                       ///< not held by the time scale
    Tween& then(std::function<void()> done);
    void stop() const;    ///< stays where it is
    void finish() const;  ///< jumps to the end and calls `then`
    bool running() const;

    struct State;
    std::shared_ptr<State> state;
};

/// Parts one after another or side by side, played as one tween.
class Sequence {
public:
    Sequence& append(Tween part);
    Sequence& join(Tween part);  ///< together with the last appended one
    Sequence& pause(float seconds);
    Sequence& call(std::function<void()> action);
    Tween start(Object* host);

private:
    struct Part {
        float at;
        Tween tween;
    };
    std::vector<Part> parts;
    float end = 0, last = 0;
};

/// A number that runs: `number(*this, 0, 120, 0.5f, [&](float v) { ... })`.
Tween number(Object& host, float from, float to, float seconds, std::function<void(float)> set,
             Ease ease = ease::standard);

/// Critically damped follow of a moving target; one for all cameras and chasers.
template <class V>
struct Follow {
    V velocity{};
    V operator()(V position, V target, float seconds, float dt) {
        if (dt <= 0) return position;
        float w = 2 / std::max(seconds, 1e-4f), x = w * dt;
        float e = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        V d = position - target, k = (velocity + d * w) * dt;
        velocity = (velocity - k * w) * e;
        V next = target + (d + k) * e;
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
