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
    /// For a motion that ends where it began: when it begins again on its host, an earlier one of the same name ends,
    /// so that they don't add up. One that goes out and back goes on from as far out as the earlier one was.
    Tween& alone(const char* name, bool outAndBack = false);
    Tween& then(std::function<void()> done);
    void stop() const;    ///< stays where it is
    void finish() const;  ///< jumps to the end and calls `then`
    bool running() const;

    struct State;
    std::shared_ptr<State> state;
};

/// A number that runs: `number(*this, 0, 120, 0.5f, [&](float v) { ... })`.
Tween number(Object& host, float from, float to, float seconds, std::function<void(float)> set,
             Ease ease = ease::standard);

}  // namespace engine
