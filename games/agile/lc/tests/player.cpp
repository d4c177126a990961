#include "app/play/game_player.h"
#include "games/agile/lc/play.h"
#include "games/agile/lc/tests/aim.h"

namespace Tovani::Game::Agile::LC {

static void play(app::VirtualPlayer& player) {
    const GameController& game = player.the<Play>().climb();
    player.wait(0.1);
    const auto impulse = findLaunch(game, 18, 1.4f);  // a little higher than it must be
    if (!impulse) return;
    for (int frame = 0; frame < 18; ++frame) {
        player.touch(
            player.inWorld(game.player.at - *impulse / powerful * engine::clamp01(static_cast<float>(frame) / 10)));
        player.frame();
    }
    player.lift();
    player.wait(1.4);
}

static const app::GamePlayer gamePlayer{"LC", {.play = play}};

}  // namespace Tovani::Game::Agile::LC
