#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// How the game is played: the steps of its row's `help`.
look::Panel& showHelp(engine::Object& canvas, const GameSpec& game);

}  // namespace Tovani::Game
