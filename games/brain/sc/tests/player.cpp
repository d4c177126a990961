/*
 * Registers a virtual player for SC that waits for a moment when aimsWell() agrees and then taps
 * the shoot button; if none comes in time, it doesn't shoot.
 */
#include "app/play/game_player.h"
#include "games/brain/sc/gameplay_ui.h"
#include "games/brain/sc/generator/marksman.h"

namespace Tovani::Game::Brain::SC {

static void play(app::VirtualPlayer& player) {
    const GameplayUI& ui = player.the<GameplayUI>();
    const auto& game = ui.game;
    player.wait(0.4);
    if (player.waitFor([&] { return game && aimsWell(*game, player.late()); }, 10))
        player.tapAt(player.at(ui, ui.shootButton()));
}

static const app::GamePlayer gamePlayer{"SC", {.play = play}};

}  // namespace Tovani::Game::Brain::SC
