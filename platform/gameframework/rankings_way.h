#pragma once
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// Opens a game's rankings. Set by their screen, which stands above the games; the start panels then lead there.
inline void (*showRankings)(const GameSpec& game) = nullptr;

}  // namespace Tovani::Game
