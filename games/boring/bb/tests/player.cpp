/*
 * Plays by dragging the waiting ball towards the basket once the air is empty: up to 0.45 units
 * off to play, 3 to the left to lose.
 */
#include "app/play/game_player.h"
#include "games/boring/bb/game_manager.h"

namespace Tovani::Game::Boring::BB {

using namespace engine;

static void shoot(app::VirtualPlayer& player, float astray) {
    const Court& court = player.the<GameManager>().court;
    if (!court.waiting || !court.flying.empty()) return;
    player.wait(0.4);
    const Vec2 from = court.waiting->at, aim{court.basket.at.x + astray - from.x, 10.2f};
    // 2.6 is past the 1.93 at which a throw goes off.
    player.drag({player.inWorld(from), player.inWorld(from + aim.normalized() * 2.6f)}, 0.25);
}

static void play(app::VirtualPlayer& player) { shoot(player, dice().range(-0.45f, 0.45f)); }
static void miss(app::VirtualPlayer& player) { shoot(player, -3); }

static const app::GamePlayer gamePlayer{"BB", {.play = play, .giveUp = miss, .thinks = 0.6}};

}  // namespace Tovani::Game::Boring::BB
