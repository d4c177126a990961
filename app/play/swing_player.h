#pragma once
#include "app/play/virtual_player.h"

namespace app {

/// Plays a `SwingScene` for ever: thinks two seconds ahead, and changes its grip at most every fifth of a second.
void swingOn(VirtualPlayer& player);
/// Lets go, and falls.
void dropOff(VirtualPlayer& player);

}  // namespace app
