#pragma once
#include <optional>

#include "engine/input/input.h"
#include "engine/scene/camera.h"
#include "engine/scene/stage.h"

/// Fingers on the play: those that are not on a button or panel.
namespace Tovani::Game {

inline bool pressedOnPlay(int finger = 0) {
    return engine::Input::pressed(finger) && !engine::Input::overControl(finger);
}

/// A tap that is over within one frame counts for that frame.
inline bool heldOnPlay(int finger = 0) {
    using engine::Input;
    return (Input::held(finger) || Input::pressed(finger)) && !Input::overControl(finger);
}

/// `firstFinger(heldOnPlay)`, `firstFinger(pressedOnPlay)`
inline std::optional<int> firstFinger(bool (*is)(int finger)) {
    for (int finger = 0; finger < engine::Input::maxFingers; ++finger)
        if (is(finger)) return finger;
    return {};
}

/// Thumbs that hold the halves of the screen. Of two, the first one counts until it lifts.
class HeldHalf {
public:
    /// Once a frame: -1 left, 1 right, 0 none.
    int side() {
        if (!heldOnPlay(thumb)) thumb = firstFinger(heldOnPlay).value_or(0);
        if (!heldOnPlay(thumb)) return 0;
        return engine::Input::position(thumb).x > engine::stage().screen().x / 2 ? 1 : -1;
    }

private:
    int thumb = 0;
};

/// Where it is in a flat world.
inline engine::Vec2 fingerInWorld(int finger = 0) {
    return engine::Camera::main()->toWorld(engine::Input::position(finger)).xy();
}

}  // namespace Tovani::Game
