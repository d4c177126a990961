/*
 * Tells the automatic player how to play and how to give up: the first tap waits for no balls and
 * an open controller, the second waits for nothing.
 */
#include "app/play/game_player.h"
#include "games/agile/raverirav/field.h"

namespace Tovani::Game::Agile::RaverIrav {

static void play(app::VirtualPlayer& player) {
    const GameController& controller = player.the<Field>().controller();
    if (controller.balls().empty() && controller.open()) player.tapAt(player.middle());
}

static void fireBlindly(app::VirtualPlayer& player) { player.tapAt(player.middle()); }

static const app::GamePlayer gamePlayer{"RaverIrav", {.play = play, .giveUp = fireBlindly}};

}  // namespace Tovani::Game::Agile::RaverIrav
