/*
 * Plays the ball game by itself: keeps the bat under the lowest ball still on its way down, and
 * gives up by holding the bat aside.
 */
#include "app/play/game_player.h"
#include "games/agile/ppk/field.h"

namespace Tovani::Game::Agile::PPK {

static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    const BallMove* next = nullptr;
    for (const BallMove& ball : field.waves().balls()) {
        // Looks ahead by the player's delay and leaves out balls that would be past the bat by
        // then.
        const bool comes = ball.speed < 0 && ball.at.y + ball.speed * player.late() > GameManager::paddleHeight;
        if (comes && (!next || ball.at.y < next->at.y)) next = &ball;
    }
    if (next) player.touch(player.at(field, {next->at.x, GameManager::tableHeight, 0}));
}

static void stepAside(app::VirtualPlayer& player) { player.touch({20, 1600}); }

static const app::GamePlayer gamePlayer{"PPK", {.play = play, .giveUp = stepAside}};

}  // namespace Tovani::Game::Agile::PPK
