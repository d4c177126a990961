/*
 * Turns motions into tweens hosted by the object, each a function of progress t that ends at 1.
 * Those with a target read their start at the first step, not at the call, and set the exact
 * target at t == 1. The relative ones remember what they last applied and add only the difference,
 * so several can run on the same value together. Everything goes through the ordinary setters,
 * which mark the place stale.
 */
#include "engine/scene/object.h"

#include "engine/scene/stage_impl.h"

namespace engine {

namespace {

/// From what `get` gives when the motion begins, to exactly `to`.
template <class Value, class Get, class Set>
Tween towards(Object* host, Value to, float seconds, Ease ease, Get get, Set set) {
    return Tween::start(
        host, seconds,
        [to, get, set, from = std::optional<Value>()](float t) mutable {
            // Read late, so a tween that starts after another sets out from where that one left
            // the value.
            if (!from) from = get();
            set(t == 1 ? to : mix(*from, to, t));
        },
        ease);
}

}  // namespace

Tween Object::moveTo(Vec3 to, float seconds, Ease ease) {
    return towards(this, to, seconds, ease, [this] { return localPosition; }, [this](Vec3 v) { setPosition(v); });
}
Tween Object::moveBy(Vec3 delta, float seconds, Ease ease) {
    return Tween::start(
        this, seconds,
        [this, delta, last = 0.0f](float t) mutable {
            // Only the step since the last call: with a delta of 10, going from t = 0.25 to 0.5
            // adds 2.5.
            setPosition(localPosition + delta * (t - last));
            last = t;
        },
        ease);
}
Tween Object::moveAlong(std::vector<Vec3> path, float seconds, bool turn, Ease ease) {
    // Path length up to each point, so that speed is even over long and short stretches. For
    // (0,0), (3,0), (3,4) it is 0, 3, 7; at t = 0.5 the distance 3.5 lies 0.125 into the second
    // stretch, at (3, 0.5).
    std::vector<float> reached{0};
    for (size_t i = 1; i < path.size(); ++i) reached.push_back(reached.back() + distance(path[i - 1], path[i]));
    return Tween::start(
        this, seconds,
        [this, path = std::move(path), reached = std::move(reached), turn](float t) {
            if (path.empty()) return;
            float d = t * reached.back();
            size_t i = 1;
            while (i + 1 < path.size() && reached[i] < d) ++i;
            // A path of a single point has no stretch to mix along.
            if (i >= path.size()) return setPosition(path.back());
            // Two equal points in a row make a stretch of length 0, which must not be divided by.
            float part = reached[i] > reached[i - 1] ? (d - reached[i - 1]) / (reached[i] - reached[i - 1]) : 1;
            setPosition(t == 1 ? path.back() : mix(path[i - 1], path[i], part));
            if (turn) setAngle(angleOf((path[i] - path[i - 1]).xy()));
        },
        ease);
}
Tween Object::turnTo(float degrees, float seconds, Ease ease) {
    return Tween::start(
        this, seconds,
        [this, degrees, from = 0.0f, way = std::optional<float>()](float t) mutable {
            // The remainder lies between -180 and 180: from 350 to 10 it is 20, so the angle runs
            // up to 370 and is then set to 10.
            if (!way) from = angle(), way = std::remainder(degrees - from, 360.0f);
            setAngle(t == 1 ? degrees : from + *way * t);
        },
        ease);
}
Tween Object::turnBy(float degrees, float seconds, Ease ease) {
    return Tween::start(
        this, seconds,
        [this, degrees, last = 0.0f](float t) mutable {
            setAngle(angle() + degrees * (t - last));
            last = t;
        },
        ease);
}
Tween Object::scaleTo(float scale, float seconds, Ease ease) {
    return scaleTo(Vec3{scale, scale, scale}, seconds, ease);
}
Tween Object::scaleTo(Vec3 to, float seconds, Ease ease) {
    return towards(this, to, seconds, ease, [this] { return localScale; }, [this](Vec3 v) { setScale(v); });
}
Tween Object::fadeTo(float to, float seconds, Ease ease) {
    return towards(this, to, seconds, ease, [this] { return ownAlpha; }, [this](float v) { setAlpha(v); });
}
// Both leave the object exactly where other motions have brought it.
Tween Object::shake(float strength, float seconds, int swings) {
    return Tween::start(
               this, seconds,
               [this, strength, swings, last = Vec3{}](float t) mutable {
                   float fade = 1 - t, turn = t * static_cast<float>(swings) * pi;
                   Vec3 now = t == 1 ? Vec3{} : Vec3{std::sin(turn) * strength * fade, 0};
                   // Takes back the last offset while adding the new one, leaving other moves
                   // untouched.
                   setPosition(localPosition + now - last);
                   last = now;
               },
               ease::linear)
        .alone("shake");
}
Tween Object::punch(float scale, float seconds) {
    return Tween::start(
               this, seconds,
               [this, scale, last = 1.0f](float t) mutable {
                   float now = t == 1 ? 1.0f : 1 + scale * std::sin(t * pi);
                   // Multiplies by the change in the factor only. With a scale of 0.2 the factor
                   // peaks at 1.2 halfway, and the last step divides out what is left.
                   setScale(localScale * (now / last));
                   last = now;
               },
               ease::linear)
        .alone("punch", true);
}
void Object::stopTweens() { stage().impl->tweens.stopAllOf(*this); }

}  // namespace engine
