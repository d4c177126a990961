#pragma once
#include "app/play/watch.h"
#include "platform/catalogue/game_spec.h"

namespace app {

struct MonkeyFigures {
    int percentInPlay = 0;  ///< of its touches
    int best = 0;           ///< of the value that the game's fruit is judged by
    int unbought = 0;       ///< the best before it first spent gems, which buy hints and props
    int runs = 0;           ///< up to the one in which that met the fruit's target
};

struct MonkeyVerdict : Verdict, MonkeyFigures {};

/// Random touches, drags and back presses, on a network whose answers sometimes come late or never. With a game it
/// stays in that one, and spends four of five touches in its runs; without, it roams and fills in forms. Bad at a
/// fault, and at a screen that nothing leaves.
MonkeyVerdict monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, int touches, uint64_t seed);

/// Steady taps on one spot.
struct Beat {
    engine::Vec2 spot;
    double every, down;  ///< seconds

    static Beat number(int n);  ///< from 1: twenty different ones, from resting hands to seven taps a second
    std::string text() const;
};

/// Keeps the beat for three minutes, run after run.
MonkeyVerdict drummer(VirtualPlayer& player, const Tovani::Game::GameSpec& game, const Beat& beat);

}  // namespace app
