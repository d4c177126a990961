/*
 * Steers the chick by touch, either to the highest cake within its present jump or, to give up,
 * away from that cake.
 */
#include "app/play/game_player.h"
#include "games/boring/fr/game_manager.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

static void steer(app::VirtualPlayer& player, bool towards) {
    const Climb& climb = player.the<GameManager>().climb;
    if (!climb.start) return player.tapAt(player.middle());
    // The height still to be gained is v²/2g, with 19.62 as 2g.
    const float rise = towards ? std::pow(std::max(0.0f, climb.velocity), 2.0f) / 19.62f : 0;
    float cake = 0;
    // Platforms are stored from low to high, so the last match is the highest.
    for (const Platform& platform : climb.platforms)
        if (platform.at.y < climb.ball.y + rise) cake = platform.at.x + platform.slide() * player.late() / fixedStep;
    // Takes the edge on the ball's side, unless the cake lies within 1.5 of it.
    const float edge = std::copysign(2.6f, climb.ball.x), past = std::fabs(cake - edge) < 1.5f ? -edge : edge;
    player.touch({player.inWorld(Vec2{towards ? cake : past, 0}).x, 1500});
}

static const app::GamePlayer gamePlayer{
    "FR", {.play = [](auto& player) { steer(player, true); }, .giveUp = [](auto& player) { steer(player, false); }}};

}  // namespace Tovani::Game::Boring::FR
