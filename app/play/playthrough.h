#pragma once
#include "app/play/local_account.h"
#include "app/play/watch.h"
#include "platform/catalogue/game_spec.h"

namespace app {

/// Values for a `LocalAccount` whose current fruit is this game.
engine::Json withFruit(const Tovani::Game::GameSpec& game, engine::Json values = {});

/// Opens the game as the farm tree does; at its entry, when no scene is named.
void enterFromTree(const Tovani::Game::GameSpec& game, std::string_view scene = {});

/// What the game's fruit is judged by: the record's best, or the value of the run under way where that is better.
int fruitValue(const Tovani::Game::GameSpec& game);
int betterOf(const Tovani::Game::GameSpec& game, int one, int other);  ///< of two such values; 0 is none
bool meetsTarget(const Tovani::Game::GameSpec& game, int value);

/// The game's own player plays, from whatever is on the screen, for at least so many seconds and until the target is
/// met, and lets the run end. Good when the server has accepted a result and the fruit, if the game has one, is open.
/// The last result stays on the screen.
Verdict playThrough(VirtualPlayer& player, LocalAccount& account, const Tovani::Game::GameSpec& game,
                    double atLeast = 0);

/// The same, but the player leaves a run by its pause panel as soon as that has met the target.
Verdict playAndLeave(VirtualPlayer& player, LocalAccount& account, const Tovani::Game::GameSpec& game);

/// The same with a person's pauses for thought and unsteady hands, which may well miss the target.
Verdict playLikeAPerson(VirtualPlayer& player, LocalAccount& account, const Tovani::Game::GameSpec& game,
                        double atLeast, uint64_t seed);

}  // namespace app
