/*
 * Turns touches and arrow keys into Left, Right and Down calls. For a finger, onPress sets the
 * starting point, onDrag steps sideways and onRelease decides only if no step was made.
 */
#include "platform/kit/bricks/input_controller.h"

#include "engine/input/key.h"

namespace Tovani::Game {

using namespace engine;

void PointerInputController::onPress(const Touch& touch) {
    finger = touch.finger;  // the newest one steers
    isMoved = false;
    lastMoveCallback = touch.position.x;
}

void PointerInputController::onDrag(const Touch& touch) {
    const float dx = touch.position.x - lastMoveCallback;
    // Measured from the last step, not from the press: a drag from 100 steps at 180 and again at
    // 260. One big jump still gives one step.
    if (finger != touch.finger || std::abs(dx) < moveThreshold) return;
    raise(dx > 0 ? Right : Left);
    lastMoveCallback = touch.position.x;
    isMoved = true;
}

void PointerInputController::onRelease(const Touch& touch) {
    if (finger != touch.finger || isMoved) return;
    const float dx = touch.position.x - touch.start.x;
    // Only x counts: 30 to the right is Right, while exactly 20 is still Down.
    raise(dx > swipeThreshold ? Right : dx < -swipeThreshold ? Left : Down);
}

void StandaloneInputController::onKey(int key, bool down) {
    if (down && key == Key::Left) raise(Left);
    if (down && key == Key::Right) raise(Right);
    if (down && key == Key::Down) raise(Down);
}

}  // namespace Tovani::Game
