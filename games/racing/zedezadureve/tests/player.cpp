#include "app/play/game_player.h"
#include "games/racing/zedezadureve/game_manager.h"
#include "games/racing/zedezadureve/tests/pilot.h"

namespace Tovani::Game::ZedezaDureve {

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<GameManager>();
    if (game.tutorial != GameManager::Tutorial::none) {
        player.wait(1);
        return player.swipe(game.tutorial == GameManager::Tutorial::leftRight ? engine::Direction::Right
                                                                              : engine::Direction::Up);
    }
    for (;;) {
        const int side = wayThrough(game.drive).value_or(0);
        for (int frame = 0; frame < framesAMove; ++frame) {
            if (side != 0 && frame < framesASwipe) player.touch({540 + 100 * float(side * frame), 1500});
            if (side != 0 && frame == framesASwipe) player.lift();
            player.frame();
        }
    }
}

static const app::GamePlayer gamePlayer{"ZedezaDureve", {.play = play}};

}  // namespace Tovani::Game::ZedezaDureve
