#pragma once
#include "engine/core/math.h"
#include "engine/ui/button.h"

namespace app {

/// The check that a built app really starts: presses the first button it sees, as a finger on the window would, and
/// waits until that has sunk.
class FirstTouch {
public:
    enum Result { Waiting, Answered, Silent };
    /// After each frame; `window` is its size.
    Result step(engine::Vec2 window);

private:
    int frames = 0;
    engine::Ref<engine::Button> pressed;
};

}  // namespace app
