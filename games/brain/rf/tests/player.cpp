/*
 * Plays the game by itself: it puts the ball at the level's start, holds the finger on the aim and
 * lifts it when a simulated throw would win.
 */
#include "app/play/game_player.h"
#include "games/brain/rf/bay.h"
#include "games/brain/rf/field.h"
#include "games/brain/rf/generator/trial.h"

namespace Tovani::Game::Brain::RF {

static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    const Level& level = field.game.obstacles.currentLevel;
    player.wait(1);
    player.touch(player.at(field, level.from * unit));
    player.wait(0.2);
    player.touch(player.at(field, level.to * unit));
    player.wait(0.6);
    const int late = static_cast<int>(player.late() * 60);
    const auto goesIn = [&](int wait) { return wins(field.game, level.from, level.to, late + wait); };
    // The throw must win both now and three frames later, so a lift that lands a little late still
    // goes in.
    player.waitFor([&] { return goesIn(0) && goesIn(3); }, 20);
    player.lift();
    player.wait(0.1);
    player.waitFor([&] { return !field.game.ball.CanMove; }, 15);
}

static const app::GamePlayer gamePlayer{"RF", {.play = play, .thinks = 8}};

}  // namespace Tovani::Game::Brain::RF
