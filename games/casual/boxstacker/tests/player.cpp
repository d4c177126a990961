/*
 * Gives the automatic player two ways to act on the spawner. play taps when the box is about to
 * pass near the middle; miss, handed over as giveUp, taps when it is far out to one side.
 */
#include "app/play/game_player.h"
#include "games/casual/boxstacker/game_controller.h"

namespace Tovani::Game::Casual::BoxStacker {

static void play(app::VirtualPlayer& player) {
    // A reference, because the conditions below must see the spawner as it moves on.
    const BoxSpawner& spawner = player.the<GameController>().spawner;
    const float aim = engine::dice().range(-0.2f, 0.2f);
    player.waitFor([&] { return !spawner.waiting(); });
    player.wait(0.3);
    player.waitFor([&] {
        // travel draws from the dice only when a wait runs out, and the wait is over by now, so
        // looking ahead uses up no random numbers.
        const BoxSpawner soon =
            player.foreseen(spawner, [](auto& later, float seconds) { later.travel(seconds, engine::dice()); });
        return std::fabs(soon.position.x + (soon.movingRight ? 0.08f : -0.08f) - aim) < 0.05f;
    });
    player.tapAt(player.middle());
}

static void miss(app::VirtualPlayer& player) {
    const BoxSpawner& spawner = player.the<GameController>().spawner;
    // From 2.8 outward the box's inner edge is more than 1.95 from the middle, clear of the
    // table's 1.7. The spawner turns only at 2.95, so it does get there.
    if (std::fabs(spawner.position.x) > 2.8f) player.tapAt(player.middle());
}

static const app::GamePlayer gamePlayer{"BoxStacker", {.play = play, .giveUp = miss}};

}  // namespace Tovani::Game::Casual::BoxStacker
