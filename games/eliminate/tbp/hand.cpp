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
        from.x = round.slide(side) ? from.x + float(side) * column : touch.position.x;
    }
    const float pulled = touch.start.y - touch.position.y;
    if (pulled > column) moved = true;
    if (!fast && pulled > 1.5f * column && touch.time > 0.25 && downwards < 1200) {
        fast = true;
        round.startMoveFast();
    }
}

void Hand::onRelease(const Touch& touch) {
    letGo();
    const float pulled = touch.start.y - touch.position.y;
    if (downwards > 1200 && pulled > column) round.moveFlash();
    else if (!moved && touch.time < 0.5) round.rotate();
}

void Hand::onCancel(const Touch&) { letGo(); }

void Hand::letGo() {
    if (std::exchange(fast, false)) round.stopMoveFast();
}

void Hand::onKey(int key, bool down) {
    switch (key) {
        case Key::Left:
        case 'a': return down ? round.startMove(-1) : round.stopMove(-1);
        case Key::Right:
        case 'd': return down ? round.startMove(1) : round.stopMove(1);
        case Key::Down:
        case 's': return down ? round.startMoveFast() : round.stopMoveFast();
        case Key::Up:
        case 'w':
            if (down) round.rotate();
            return;
        case Key::Space:
            if (down) round.moveFlash();
            return;
        case 'f':
            if (down) round.onHoldClick();
            return;
        default: return;
    }
}

}  // namespace Tovani::Game::Eliminate::TBP
