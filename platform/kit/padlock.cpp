/*
 * Adds the lock child when an item is first locked and afterwards switches it on or off, so
 * repeated calls reuse it.
 */
#include "platform/kit/padlock.h"

#include "platform/look/drawing.h"

namespace Tovani::Game {

using namespace engine;

void showLock(Object& item, bool isLock) {
    Object* lock = item.find("Lock");
    if (lock) return lock->setActive(isLock);
    if (!isLock) return;
    item.child("Lock").stretched().add<look::Drawing>(
        [](Painter& p, Rect box) { p.picture("locked", box.centre(), box.h * 0.55f); });
}

}  // namespace Tovani::Game
