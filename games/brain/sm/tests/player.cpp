/*
 * Plays for the virtual player by swiping along the known route, one cell at a time.
 */
#include "app/play/game_player.h"
#include "games/brain/sm/ui_manager.h"

namespace Tovani::Game::Brain::SM {

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<UIManager>().game();
    if (!game.player.inPlay) return;
    const auto& route = game.levelGenerator.route;
    const auto here = std::ranges::find(route, game.player.pos);
    // The start isn't on the route, so from there the first cell is next. On the goal here[1]
    // would lie past the end.
    const Index step = (here == route.end() ? route.front() : here[1]) - game.player.pos;
    // Screen y runs down while maze y runs up, hence the minus.
    player.drag({player.middle(), player.middle() + engine::Vec2(step.x, -step.y) * 200}, 0.12);
    player.wait(0.25);
}

static const app::GamePlayer gamePlayer{"SM", {.play = play, .thinks = 0.5}};

}  // namespace Tovani::Game::Brain::SM
