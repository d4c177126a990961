/*
 * Plays CC by reading the odd cell from the running board and pressing it, after a wait of 0.7
 * seconds.
 */
#include "app/play/game_player.h"
#include "games/agile/cc/field.h"

namespace Tovani::Game::Agile::CC {

static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    player.wait(0.7);
    player.tapAt(player.at(field, field.placeOf(field.run().board().odd)));
}

static const app::GamePlayer gamePlayer{"CC", {.play = play, .thinks = 0.6}};

}  // namespace Tovani::Game::Agile::CC
