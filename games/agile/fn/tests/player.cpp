#include "app/play/game_player.h"
#include "games/agile/fn/game_manager.h"
#include "games/agile/fn/tests/pilot.h"

namespace Tovani::Game::Agile::FN {

constexpr int spare = 12;  // frames: the plan jumps at the very last moment
constexpr float inSight = 13;

static void play(app::VirtualPlayer& player) {
    const FNPlayerController& ninja = player.the<FNGameManager>().ninja;
    double slashed = 0;
    const auto frame = [&](bool jump) {
        // A slash that may come a little early or late is aimed at the middle of his reach.
        bool passes = false;
        const auto half = [&](FNPlayerController& later, float) {
            if ((passes = !passes)) later.advance();
        };
        const bool slash = player.now() > slashed + player.late() && shouldSlash(player.foreseen(ninja, half));
        const bool tap = jump || slash || ninja.isTutorialMode;
        if (tap && !jump) slashed = player.now();
        if (tap) player.touch(player.middle() + Vec2{jump ? -270.0f : 270.0f, 300}, jump);
        player.frame();
        if (tap) player.lift(jump);
    };
    const auto run = [](FNPlayerController& later, float) {
        if (shouldSlash(later)) later.CheckMovement(rightHalf);
        later.advance();
    };
    player.wait(1.5);
    frame(false);
    player.settle();  // no plan holds before he runs
    for (;;) {
        const auto jumps = planJumps(player.foreseen(ninja, run), inSight, 0).value_or(std::vector<int>{});
        for (int wait = jumps.empty() ? 20 : jumps.front() - spare; wait > 0; --wait) frame(false);
        frame(!jumps.empty());
        do frame(false);
        while (player.hands.busy());
    }
}

static const app::GamePlayer gamePlayer{"FN", {.play = play}};

}  // namespace Tovani::Game::Agile::FN
