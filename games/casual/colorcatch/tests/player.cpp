/*
 * Plays the game by itself: when the lowest sock needs another side on top, it taps that button,
 * twice if the wanted colour lies opposite.
 */
#include "app/play/game_player.h"
#include "games/casual/colorcatch/field.h"

namespace Tovani::Game::Casual::ColorCatch {

static void play(app::VirtualPlayer& player) {
    Field& field = player.the<Field>();
    const int turn = field.neededTurn();
    if (!turn) return;
    const bool opposite = field.run().player.colorOnTop(2) == field.run().enemies.front().color;
    player.tapAt(player.at(field, field.buttonPlace(turn)), opposite ? 2 : 1);
}

static const app::GamePlayer gamePlayer{"ColorCatch", {.play = play, .thinks = 0.1}};

}  // namespace Tovani::Game::Casual::ColorCatch
