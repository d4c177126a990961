/*
 * Plays the game by itself: on each call it finds the shortest way from where the cheese rests and
 * swipes the first roll only.
 */
#include "app/play/game_player.h"
#include "games/brain/rtb/game_controller.h"

namespace Tovani::Game::Brain::RTB {

static void play(app::VirtualPlayer& player) {
    using engine::Direction;
    // In the order of Roll, whose value picks the swipe.
    constexpr Direction swipes[]{Direction::Up, Direction::Down, Direction::Right, Direction::Left};
    player.wait(0.5);
    const Player& cheese = player.the<Player>();
    if (!cheese.readyTurn) return;
    const std::vector<Roll> way = player.the<GameController>().level().shortestWay(cheese.block());
    if (!way.empty()) player.swipe(swipes[static_cast<int>(way.front())]);
}

static const app::GamePlayer gamePlayer{"RTB", {.play = play, .thinks = 0.7}};

}  // namespace Tovani::Game::Brain::RTB
