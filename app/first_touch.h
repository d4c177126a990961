#pragma once
#include <string>

#include "engine/core/math.h"

namespace app {

/// The check that a built app really starts: taps the first button it sees, as a finger on the window would, and
/// waits until the screen answers.
class FirstTouch {
public:
    enum Result { Waiting, Answered, Silent };
    /// After each frame; `window` is its size.
    Result step(engine::Vec2 window);

private:
    int frames = 0, touchedAt = 0;
    std::string before;
};

}  // namespace app
