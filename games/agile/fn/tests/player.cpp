#include "app/play/game_player.h"
#include "games/agile/fn/game_manager.h"
#include "games/agile/fn/tests/pilot.h"

namespace Tovani::Game::Agile::FN {

constexpr int spare = 12;  // frames: the plan jumps at the very last moment

static void play(app::VirtualPlayer& player) {
    const FNPlayerController& ninja = player.the<FNGameManager>().ninja;
    const auto frame = [&](bool jump) {
        const bool tap = jump || shouldSlash(ninja) || ninja.isTutorialMode;
        if (tap) player.touch(player.middle() + Vec2{jump ? -270.0f : 270.0f, 300}, jump);
        player.frame();
        if (tap) player.lift(jump);
    };
    player.wait(1.5);
    frame(false);
    player.settle();  // no plan holds before he runs
    for (;;) {
        const auto jumps = planJumps(ninja, 35, 0).value_or(std::vector<int>{});
        for (int wait = jumps.empty() ? 20 : jumps.front() - spare; wait > 0; --wait) frame(false);
        frame(!jumps.empty());
        player.settle();
    }
}

static const app::GamePlayer gamePlayer{"FN", {.play = play}};

}  // namespace Tovani::Game::Agile::FN
