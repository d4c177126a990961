/*
 * Plays the game by comparing the nest under the runner with its four neighbours and swiping only
 * if one of them is better. Each call of play makes one such decision from the controller's
 * present state and keeps nothing for the next.
 */
#include "app/play/game_player.h"
#include "games/agile/eem/field.h"

namespace Tovani::Game::Agile::EEM {

// The burr is first moved on by the player's delay. The sum of distances then marks a stretch from
// half a unit behind it to 3.5 units ahead: for a nest 3 ahead it is 2 + 1 = 3, below 4.
static bool endangered(const GameController& controller, engine::Vec2 nest, float late) {
    return std::ranges::any_of(controller.enemies(), [=](const DotEnemy& burr) {
        const engine::Vec2 at = burr.at + burr.direction * (DotEnemy::speed * late);
        return distance(at + burr.direction, nest) + distance(at + burr.direction * 2, nest) < 4 &&
               std::abs(burr.direction.x != 0 ? burr.at.y - nest.y : burr.at.x - nest.x) < GameController::reach;
    });
}

// To the safe nest that is nearest to the egg.
static void play(app::VirtualPlayer& player) {
    using enum engine::Direction;
    const GameController& controller = player.the<Field>().run();
    const auto cost = [&](engine::Vec2 nest) {
        if (std::abs(nest.x) > 1.5f || std::abs(nest.y) > 1.5f) return 100.0f;
        // Ten outweighs the longest way across the grid, about 2.83, so a far safe nest beats a
        // near endangered one. Without an egg the runner's own place is the aim.
        return (endangered(controller, nest, player.late()) ? 10 : 0) +
               distance(nest, controller.dotPoint().value_or(controller.player()));
    };
    const auto after = [&](engine::Direction way) {
        return cost(controller.player() + engine::Vec2{1, 0}.rotated(45.0f * static_cast<float>(way)));
    };
    const auto best = std::ranges::min({Right, Up, Left, Down}, {}, after);
    // A tie also means staying, which keeps the runner from wandering between equal nests.
    if (after(best) >= cost(controller.player())) return;
    player.swipe(best);
    player.wait(GameController::moveSeconds);
}

static const app::GamePlayer gamePlayer{"EEM", {.play = play}};

}  // namespace Tovani::Game::Agile::EEM
