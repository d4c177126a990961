#pragma once
#include "app/play/virtual_player.h"
#include "platform/catalogue/game_spec.h"

namespace app {

/// How a decent person plays one game: sees the rules' state and answers with touches. A constant in the game's
/// `tests/player.cpp` registers it:
///
///     static const app::GamePlayer player{"ZO", {.play = play}};
struct GamePlayer {
    using Move = std::function<void(VirtualPlayer&)>;

    /// Each is called again and again, with a frame between. `play` and `giveUp` are left in the very frame in which
    /// their time is over, so they may loop for ever and keep references into the scene.
    struct Moves {
        /// While a run is under way.
        Move play;
        /// In its place once the run is good enough, to end it. When not given the hands rest; levels and times are
        /// played to their end. A game that never ends presses the back key: a paused run is left for the home scene.
        Move giveUp = {};
        /// While no run is under way: the next step towards one. When not given, `goOn`.
        Move menu = {};
        /// Whether the run is good enough, where the record doesn't hold its value in mid-run.
        std::function<bool(VirtualPlayer&)> reached = {};
        double patience = 600;  ///< seconds of play, over all runs, in which the target must be met
        /// Seconds that a person looks and thinks before each touch, where `play` knows at once. For `./bench targets`.
        double thinks = 0;
    };

    GamePlayer(Tovani::Game::Name code, Moves moves);
    static const Moves* of(const Tovani::Game::GameSpec& game);
};

bool inPlay();  ///< a run is under way and not paused

/// Taps what leads on: the next level, another run, or the yellow button. False when none is to be seen.
bool goOn(VirtualPlayer& player);

/// Takes the game's next step towards a run, and gives the screen time to answer.
void stepTowardsPlay(VirtualPlayer& player, const Tovani::Game::GameSpec& game);

}  // namespace app
