#include "app/play/game_player.h"
#include "games/casual/colordash/game_manager.h"

namespace Tovani::Game::Casual::ColorDash {

// Follows the star with a thumb that is never quite still.
static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<GameManager>();
    const Course& course = game.run();
    const engine::Vec2 at = game.onJoystick(course.hurdlesGenerated.front().middleOf(0) + 15 * std::sin(course.z / 9));
    player.touch(player.middle() + engine::Vec2{at.x, -at.y});
}

static const app::GamePlayer gamePlayer{"ColorDash", {.play = play}};

}  // namespace Tovani::Game::Casual::ColorDash
