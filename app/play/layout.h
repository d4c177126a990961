#pragma once
#include "app/play/display.h"
#include "app/play/virtual_player.h"

namespace app {

/// What a player can't read or reach on the screen as it rests, a line each: texts and buttons under the phone's own
/// bars, outside the screen, under another thing or never painted, tiny letters, and titles in two lines.
std::vector<std::string> layoutFaults(Display& display, VirtualPlayer& player);

}  // namespace app
