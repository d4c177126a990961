/*
 * Plays by itself: while something falls and the wheel rests, it taps the side given by the sign
 * of turnsTo(), left for positive, and otherwise waits.
 */
#include "app/play/game_player.h"
#include "games/agile/cr/field.h"

namespace Tovani::Game::Agile::CR {

static void play(app::VirtualPlayer& player) {
    const GameController& controller = player.the<Field>().controller();
    if (!controller.falling() || controller.wheel.rotating()) return;
    if (const int turns = controller.wheel.turnsTo(controller.falling()->colour))
        player.tapAt({turns > 0 ? 200.0f : 880.0f, 1500}, std::abs(turns));
}

static const app::GamePlayer gamePlayer{"CR", {.play = play, .thinks = 0.1}};

}  // namespace Tovani::Game::Agile::CR
