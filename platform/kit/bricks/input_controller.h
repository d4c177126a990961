#pragma once
#include <optional>

#include "engine/scene/behaviour.h"

namespace Tovani::Game {

/// Says which way the player steers, to whoever listens.
class InputController : public engine::Behaviour {
public:
    std::function<void()> Left, Right, Down;

protected:
    static void raise(const std::function<void()>& event) {
        if (event) event();
    }
};

/// A drag steps sideways again and again, a short swipe once; a tap is Down.
class PointerInputController : public InputController {
public:
    static constexpr float swipeThreshold = 20, moveThreshold = 80;

    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;

private:
    std::optional<int> finger;
    float lastMoveCallback = 0;
    bool isMoved = false;
};

/// The arrow keys.
class StandaloneInputController : public InputController {
public:
    void onKey(int key, bool down) override;
};

}  // namespace Tovani::Game
