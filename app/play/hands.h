#pragma once
#include <array>
#include <deque>
#include <functional>

#include "engine/core/random.h"
#include "engine/input/input.h"

namespace app {

/// Carry out what a player wants: at once and exactly, or as a person's hands do.
class Hands {
public:
    /// A person's are a fifth of a second late, press and release too early or too late by up to 75 ms, and about a
    /// millimetre off; a finger that stays down sways, and takes its time over a way.
    engine::Random* errors = nullptr;
    double late() const { return errors ? 0.2 : 0; }

    void touch(const engine::TouchEvent& event);
    void key(engine::Key::Code code, bool down);
    void tilt(engine::Vec3 gravity);

    void frame();  ///< what is due by now
    bool busy() const;

private:
    struct Finger {
        std::deque<std::pair<double, engine::TouchEvent>> wishes;  // and when they are due
        double late = 0;
        bool down = false;
        engine::Vec2 at, goal, off, sway;
    };
    std::array<Finger, engine::Input::maxFingers> fingers;
    std::deque<std::pair<double, std::function<void()>>> others;
    double time = 0;

    void move(Finger& finger, int index);
    engine::Vec2 aside(float most);
};

/// Makes exact hands a person's for as long as it lives. On a course that never changes they would fail for ever at the
/// same place.
class UnsteadyHands {
public:
    explicit UnsteadyHands(Hands& hands) : hands(hands), before(hands.errors) {
        static engine::Random errors;
        if (!before) hands.errors = &errors;
    }
    ~UnsteadyHands() { hands.errors = before; }
    UnsteadyHands(const UnsteadyHands&) = delete;

private:
    Hands& hands;
    engine::Random* before;
};

}  // namespace app
