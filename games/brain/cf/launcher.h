#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::CF {

/// A board on its own, to try touches on: a press on the patch lays out the first level, and a win turns the patch
/// red. A drag beside the board moves the view. Nothing is booked.
void TestMouseTouch(Shell& shell);

}  // namespace Tovani::Game::Brain::CF
