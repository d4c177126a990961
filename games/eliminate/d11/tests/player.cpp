/*
 * Lets a virtual player tap the group whose merge worthOf rates best, or worst when care is -1.
 */
#include "app/play/game_player.h"
#include "games/eliminate/d11/game_controller.h"

namespace Tovani::Game::Eliminate::D11 {

// Small numbers first, into the cell that leaves the most bricks beside their equals.
static int worthOf(BrickField field, Index cell) {
    field.Merge({cell});
    // The field is a copy, so the trial merge is harmless. A cell raised to 3 in row 1 starts at
    // -28, and each brick beside an equal adds 3.
    int worth = -9 * ++field[cell] - cell.y;
    field.Normalize();
    for (Index each : field.cells()) worth += field.groupOf(each).size() > 1 ? 3 : 0;
    return worth;
}

template <int care>
static void play(app::VirtualPlayer& player) {
    const auto& game = player.the<Rud11_GameController>();
    if (game.isAnimating) return;
    player.wait(0.2);
    // At -1000 a lone brick loses to the groups.
    const Index cell = std::ranges::max(game.field.cells(), {}, [&](Index each) {
        return game.field.groupOf(each).size() > 1 ? care * worthOf(game.field, each) : -1000;
    });
    player.tapAt(player.at(game, game.GetBrickPosition(cell)));
}

static const app::GamePlayer gamePlayer{"D11", {.play = play<1>, .giveUp = play<-1>, .patience = 1200, .thinks = 0.4}};

}  // namespace Tovani::Game::Eliminate::D11
