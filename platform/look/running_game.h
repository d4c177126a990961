#pragma once
#include "platform/look/palette.h"

namespace Tovani::Game {

/// The game whose scene is on; null in the platform's own scenes.
const GameSpec* runningGame();

/// Its colours, so that shared popups look like a part of it.
const look::Palette& runningPalette();

/// Opens a game's rankings. Set by their screen, which stands above the games; the start panels then lead there.
inline void (*showRankings)(const GameSpec& game) = nullptr;

}  // namespace Tovani::Game
