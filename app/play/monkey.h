#pragma once
#include "app/play/watch.h"
#include "platform/catalogue/game_spec.h"

namespace app {

struct MonkeyFigures {
    int percentInPlay = 0;  ///< of its touches
    struct {
        int touches = 0, seconds = 0;
    } target;  ///< when the record first met the target of the game's fruit; all 0: never
};

struct MonkeyVerdict : Verdict, MonkeyFigures {};

/// Random touches, drags and back presses, on a network whose answers sometimes come late or never. With a game it
/// stays in that one, and spends four of five touches in its runs; without, it roams. Bad at a fault, and at a screen
/// that nothing leaves.
MonkeyVerdict monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, int touches, uint64_t seed);

}  // namespace app
