#include "app/play/game_player.h"
#include "games/agile/cr/field.h"

namespace Tovani::Game::Agile::CR {

static void play(app::VirtualPlayer& player) {
    const GameController& controller = player.the<Field>().controller();
    if (!controller.falling()) return;
    if (const int turns = controller.wheel.turnsTo(controller.falling()->colour))
        player.tapAt({turns > 0 ? 200.0f : 880.0f, 1500});
}

static const app::GamePlayer gamePlayer{"CR", {.play = play, .thinks = 0.25}};

}  // namespace Tovani::Game::Agile::CR
