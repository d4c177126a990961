/*
 * Lets a virtual player play the game: it taps the middle whenever the field says a swap is due.
 */
#include "app/play/game_player.h"
#include "games/casual/jumpgame/field.h"

namespace Tovani::Game::Casual::JumpGame {

static void play(app::VirtualPlayer& player) {
    Field& field = player.the<Field>();
    if (!field.mustSwap()) return;
    player.tapAt(player.middle());
}

static const app::GamePlayer gamePlayer{"JumpGame", {.play = play}};

}  // namespace Tovani::Game::Casual::JumpGame
