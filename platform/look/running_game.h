#pragma once
#include "platform/look/palette.h"

namespace Tovani::Game {

/// The game whose scene is on; null in the platform's own scenes.
const GameSpec* runningGame();

/// Its colours, so that shared popups look like a part of it.
const look::Palette& runningPalette();

}  // namespace Tovani::Game
