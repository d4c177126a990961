/*
 * Registers an automatic player that holds the level's own solution and lifts once a simulated
 * flight goes in.
 */
#include "app/play/game_player.h"
#include "games/brain/ms/generator/trial.h"
#include "games/brain/ms/ui_manager.h"

namespace Tovani::Game::Brain::MS {

static void play(app::VirtualPlayer& player) {
    const UIManager& scene = player.the<UIManager>();
    const GameManager& game = scene.game.value();
    const Shot& shot = game.map.solution;
    player.wait(0.6);
    player.touch(player.at(scene, shot.startTouch * scene.unit));
    player.wait(0.2);
    player.touch(player.at(scene, shot.endTouch * scene.unit));
    player.wait(0.6);
    // Lateness becomes frames, so 0.1 s gives 6, and the simulated shot starts as late as the real
    // lift will.
    const int late = static_cast<int>(player.late() * 60);
    const auto goesIn = [&](int wait) { return flightOf(game, {shot.startTouch, shot.endTouch, late + wait}) > 0; };
    // Success now and two frames on leaves the lift some slack.
    player.waitFor([&] { return goesIn(0) && goesIn(2); }, 20);
    player.lift();
    player.wait(0.1);
    player.waitFor([&] { return !game.sphere.flies(); }, 6);
}

static const app::GamePlayer gamePlayer{"MS", {.play = play, .thinks = 8}};

}  // namespace Tovani::Game::Brain::MS
