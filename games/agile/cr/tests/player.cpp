#include "app/play/game_player.h"
#include "games/agile/cr/field.h"

namespace Tovani::Game::Agile::CR {

static void play(app::VirtualPlayer& player) {
    const Candy& candy = player.the<Field>().candy();
    if (!candy.falling()) return;
    if (const int turns = candy.turnsTo(candy.falling()->colour)) player.tapAt({turns > 0 ? 200.0f : 880.0f, 1500});
}

static const app::GamePlayer gamePlayer{"CR", {.play = play}};

}  // namespace Tovani::Game::Agile::CR
