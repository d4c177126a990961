#pragma once
#include <functional>
#include <vector>

#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/stamp.h"

namespace look {

/// What a hand shows, again and again. The empty one shows nothing.
struct Gesture {
    using Vec2 = engine::Vec2;
    static Gesture tap(Vec2 at) { return {Tap, {at}, 0.9f}; }
    /// Presses each of the places in turn for so long.
    static Gesture hold(std::vector<Vec2> places, float seconds = 1) { return {Hold, std::move(places), seconds}; }
    static Gesture swipe(Vec2 from, Vec2 to) { return {Swipe, {from, to}, 0.45f}; }
    static Gesture drag(std::vector<Vec2> way, float secondsAStep = 0.8f) {
        return {Drag, std::move(way), secondsAStep};
    }

    /// Seconds since the finger came down in the round that runs at `age`; below 0 before that.
    float down(float age) const;

    enum Kind : uint8_t { Tap, Hold, Swipe, Drag } kind = Tap;
    std::vector<Vec2> places;
    float seconds = 1;
};

/// The hand `age` seconds into its gesture; it is 150 units high.
void drawGesture(engine::Painter& p, const Gesture& gesture, float age);

/// Shows what `shown` answers in each frame, in its object's coordinates. A gesture starts over after a pause.
class Hand : public engine::Behaviour {
public:
    explicit Hand(std::function<Gesture()> shown) : shown(std::move(shown)) {}
    void update() override;
    void draw(engine::Painter& p) override { drawGesture(p, gesture, began.since()); }
    bool showing() const { return !gesture.places.empty(); }

private:
    std::function<Gesture()> shown;
    Gesture gesture;
    Stamp began;
};

}  // namespace look
