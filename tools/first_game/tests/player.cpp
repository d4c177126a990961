/*
 * Plays by tapping whichever lamp is lit after a short wait.
 */
#include "app/play/game_player.h"
#include "tools/first_game/field.h"

namespace Tovani::Game::FirstGame {

static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    // A lamp's time falls below 0.4 seconds after 69 hits.
    player.wait(0.4);
    player.tapAt(player.at(field, field.litPlace()));
}

static const app::GamePlayer gamePlayer{"FirstGame", {.play = play}};

}  // namespace Tovani::Game::FirstGame
