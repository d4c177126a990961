#pragma once
#include "engine/input/input.h"

namespace Tovani::Game {

/// A finger came down on the play in this frame. Two at once are one tap.
inline bool anyTap() {
    using engine::Input;
    for (int finger = 0; finger < Input::maxFingers; ++finger)
        if (Input::pressed(finger) && !Input::overControl(finger)) return true;
    return false;
}

}  // namespace Tovani::Game
