#include "app/play/game_player.h"
#include "games/defence/reriduvor/field.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

/// Five times a second: heads for the nearest imp that can still be had, and hurries when it is far round.
static void play(app::VirtualPlayer& player) {
    const ReridGameManager& run = player.the<Field>().run;
    const ReridEnemyController* next = nullptr;
    for (const auto& enemy : run.EnemyPool)
        if (enemy.on && enemy.at.length() > orbit - 5 && (!next || enemy.at.length() < next->at.length()))
            next = &enemy;
    if (next) {
        const auto fly = [](ReridPlayerController& later, float seconds) { later.advance(seconds, true, false); };
        const float round = std::remainder(angleOf(next->at) - player.foreseen(run.fist, fly).angle, 360.0f);
        const bool turns = (round < 0) != run.fist.rotateToRight;
        if (turns || std::fabs(round) < 40) player.lift(), player.frame();
        if (turns) player.touch(player.middle());
        player.settle();
    }
    player.wait(0.2 - player.late());
}

static const app::GamePlayer gamePlayer{"ReridUvor", {.play = play}};

}  // namespace Tovani::Game::ReridUvor
