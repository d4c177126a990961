#include "games/eliminate/tbp/hand.h"

#include "engine/core/time.h"
#include "engine/input/key.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::Key;
using engine::Touch;

void Hand::onPress(const Touch& touch) {
    from = touch.position;
    downwards = 0;
    moved = false;
}

void Hand::onDrag(const Touch& touch) {
    const float speed = -touch.delta.y / std::max(engine::Time::realDelta, 0.001f);
    downwards += (speed - downwards) * 0.6f;

    // The brick stays under the finger; at a side the finger doesn't run ahead of it.
    for (float way; std::fabs(way = touch.position.x - from.x) > 0.55f * column; moved = true) {
        const int side = way < 0 ? -1 : 1;
        from.x =
            (side < 0 ? manager.moveLeft() : manager.moveRight()) ? from.x + float(side) * column : touch.position.x;
    }
    const float pulled = touch.start.y - touch.position.y;
    if (pulled > column) moved = true;
    if (!fast && pulled > 1.5f * column && touch.time > 0.25 && downwards < 1200) {
        fast = true;
        manager.startMoveFast();
    }
}

void Hand::onRelease(const Touch& touch) {
    letGo();
    const float pulled = touch.start.y - touch.position.y;
    if (downwards > 1200 && pulled > column) manager.moveFlash();
    else if (!moved && touch.time < 0.5) manager.rotate();
}

void Hand::onCancel(const Touch&) { letGo(); }

void Hand::letGo() {
    if (std::exchange(fast, false)) manager.stopMoveFast();
}

void Hand::onKey(int key, bool down) {
    switch (key) {
        case Key::Left:
        case 'a': return down ? manager.startMoveLeft() : manager.stopMoveLeft();
        case Key::Right:
        case 'd': return down ? manager.startMoveRight() : manager.stopMoveRight();
        case Key::Down:
        case 's': return down ? manager.startMoveFast() : manager.stopMoveFast();
        case Key::Up:
        case 'w':
            if (down) manager.rotate();
            return;
        case Key::Space:
            if (down) manager.moveFlash();
            return;
        case 'f':
            if (down) manager.onHoldClick();
            return;
        default: return;
    }
}

}  // namespace Tovani::Game::Eliminate::TBP
