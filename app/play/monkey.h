#pragma once
#include "app/play/watch.h"
#include "platform/catalogue/game_spec.h"

namespace app {

/// Random touches, drags and back presses, on a network whose answers sometimes come late or never. With a game it
/// stays in that one and keeps starting runs; without, it roams. Bad at a fault, and at a screen that nothing leaves.
Verdict monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, int touches, uint64_t seed);

}  // namespace app
