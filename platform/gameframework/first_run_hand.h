#pragma once
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"

namespace Tovani::Game {

/// The run is under way, and its player has never scored in this game.
bool isFirstRun(Shell& shell);

/// A hand that shows a new player what to do, whenever no finger is down, until the first point. Places are those of
/// `parent`, in screen units. A gesture that is asked for every frame may be the empty one: not now.
void addFirstRunHand(Shell& shell, engine::Object& parent, std::function<look::Gesture()> gesture);
inline void addFirstRunHand(Shell& shell, engine::Object& parent, look::Gesture gesture) {
    addFirstRunHand(shell, parent, [gesture] { return gesture; });
}

}  // namespace Tovani::Game
