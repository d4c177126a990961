#include "app/play/game_player.h"
#include "games/agile/cr/field.h"

namespace Tovani::Game::Agile::CR {

static void play(app::VirtualPlayer& player) {
    const GameController& controller = player.the<Field>().controller();
    const int colour = controller.falling() ? controller.falling()->colour : controller.nextBall;
    if (const int turns = controller.wheel.turnsTo(colour))
        player.tapAt({turns > 0 ? 200.0f : 880.0f, 1500}, std::abs(turns));
}

static const app::GamePlayer gamePlayer{"CR", {.play = play, .thinks = 0.25}};

}  // namespace Tovani::Game::Agile::CR
