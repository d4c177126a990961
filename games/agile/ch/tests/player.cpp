/*
 * Plays CH automatically: each call of play waits half a second, then taps the cell greedyWall
 * picks from the current board.
 */
#include "app/play/game_player.h"
#include "games/agile/ch/field.h"
#include "games/agile/ch/tests/greedy_wall.h"

namespace Tovani::Game::Agile::CH {

static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    player.wait(0.5);
    player.tapAt(player.at(field, Field::placeOf(greedyWall(field.cells()))));
}

static const app::GamePlayer gamePlayer{"CH", {.play = play}};

}  // namespace Tovani::Game::Agile::CH
