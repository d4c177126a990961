#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game::BlockPuzzle {

/// On a panel: it slides in from the left, and out to the right.
class WindowTransition : public engine::Behaviour {
public:
    static constexpr float TransitionDuration = 0.35f;
    static void animateWindows(engine::Object& canvas);  ///< those that have opened since

    void lateUpdate() override;

private:
    bool arrived = false, removed = false;
    void OnWindowAdded(look::Panel& window);
    void OnWindowRemove(look::Panel& window);
};

}  // namespace Tovani::Game::BlockPuzzle
