#include "app/play/game_player.h"
#include "games/racing/ecc/chase.h"
#include "games/racing/ecc/tests/driver.h"

namespace Tovani::Game::Racing::ECC {

static void play(app::VirtualPlayer& player) {
    const ECCGameController& run = player.the<Chase>().run;
    for (float held = 0;; player.wait(0.15)) {
        const float wanted = run.startDelay > 0 ? 0 : bestSteering(run);
        if (wanted != 0) player.touch(player.middle() + Vec2{330 * wanted, 600});
        else if (held != 0) player.lift();
        held = wanted;
    }
}

static const app::GamePlayer gamePlayer{"ECC", {.play = play}};

}  // namespace Tovani::Game::Racing::ECC
