/*
 * Plays the game for the virtual player: each call waits half a second and taps the tile that is
 * due, or does nothing before the start.
 */
#include "app/play/game_player.h"
#include "games/agile/qt/field.h"

namespace Tovani::Game::Agile::QT {

static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    if (!field.round().started()) return;
    player.wait(0.5);
    player.tapAt(player.at(field, field.placeOf(field.round().Next())));
}

static const app::GamePlayer gamePlayer{"QT", {.play = play}};

}  // namespace Tovani::Game::Agile::QT
