/*
 * Plays by holding until the branch would reach the middle of the next pillar, and gives up with a
 * mere tap, whose branch falls short.
 */
#include "app/play/game_player.h"
#include "games/agile/stick/field.h"

namespace Tovani::Game::Agile::SH {

static void play(app::VirtualPlayer& player) {
    const GameManager& bridge = player.the<Field>().bridge();
    player.touch(player.middle());
    player.settle();
    player.waitFor([&] {
        // Adds what still grows before the release takes effect: 0.1 seconds late would be 0.3
        // units.
        const float soon = bridge.length() + StickController::length * StickController::growth * player.late();
        // Also ends when nothing grows, as no length would be reached then.
        return !bridge.isScaling() || StandSpawner::edge + soon >= bridge.stands().nextStand.x;
    });
    player.lift();
}

static void fallShort(app::VirtualPlayer& player) { player.tapAt(player.middle()); }

static const app::GamePlayer gamePlayer{"Stick", {.play = play, .giveUp = fallShort}};

}  // namespace Tovani::Game::Agile::SH
