#include "app/play/game_player.h"
#include "games/crackpot/bt/toss.h"

namespace Tovani::Game::Crackpot::BT {

// Waits for the strong shot while the boss is slow enough for it, later for the middle of the boot's reach.
static void play(app::VirtualPlayer& player) {
    const MoveShootedCharacter& boss = player.the<Toss>().boss;
    const auto due = [&] {
        return boss.falling && boss.y + boss.speed * (player.late() + 1 / 30.0f) < (boss.speed > -25 ? -2 : 10);
    };
    if (player.waitFor(due, 60)) player.tapAt(player.middle());
}

static const app::GamePlayer gamePlayer{"BT", {.play = play}};

}  // namespace Tovani::Game::Crackpot::BT
