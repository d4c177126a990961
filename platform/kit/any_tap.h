#pragma once
#include "platform/kit/fingers.h"

namespace Tovani::Game {

/// Where on the screen a finger came down on the play in this frame. Two at once are one tap.
inline std::optional<engine::Vec2> tapPlace() {
    if (const auto finger = firstFinger(pressedOnPlay)) return engine::Input::position(*finger);
    return {};
}

inline bool anyTap() { return tapPlace().has_value(); }

/// The same, or a key other than the back key.
inline bool anyTapOrKey() {
    using engine::Input;
    for (int finger = 0; finger < Input::maxFingers; ++finger)
        if (Input::pressed(finger)) return anyTap();
    return Input::anyPress() && !Input::pressed(engine::Key::Escape);
}

}  // namespace Tovani::Game
