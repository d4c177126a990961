#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game {

/// Start panel and result show the worn item's sprite in place of the game's friend. To be called from `fillStart()`
/// and `onResult()`, and when another one is put on.
inline void showWorn(Shell& shell, const Wardrobe& wardrobe) {
    if (auto hero = shell.canvas().findBelow<look::Friend>()) {
        hero->face = engine::Picture(wardrobe.items[wardrobe.worn()].sprite);
    }
}

}  // namespace Tovani::Game
