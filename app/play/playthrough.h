#pragma once
#include "app/play/local_account.h"
#include "app/play/watch.h"
#include "platform/catalogue/game_spec.h"

namespace app {

/// Values for a `LocalAccount` whose current fruit is this game.
engine::Json withFruit(const Tovani::Game::GameSpec& game, engine::Json values = {});

/// Opens the game as the farm tree does; at its entry, when no scene is named.
void enterFromTree(const Tovani::Game::GameSpec& game, std::string_view scene = {});

/// The game's own player plays, from whatever is on the screen, for at least so many seconds and until the target is
/// met, and lets the run end. Good when the server has accepted a result and the fruit, if the game has one, is open.
/// The last result stays on the screen.
Verdict playThrough(VirtualPlayer& player, LocalAccount& account, const Tovani::Game::GameSpec& game,
                    double atLeast = 0);

}  // namespace app
