#include "app/play/game_player.h"
#include "games/casual/roundball/game_manager.h"

namespace Tovani::Game::Casual::RoundBall {

static bool landsSafely(Wheel wheel, int turn, int frames) {
    for (int i = 0; i < 240 && wheel.Alive; ++i)
        if (wheel.advance(1 / 60.0f, i < frames ? turn : 0).wallHit) break;
    return wheel.Alive;
}

// The shortest turn that clears the landing place; now and then it spins the wheel for a new direction.
static int bestTurn(const Wheel& wheel) {
    const int spin = std::fmod(wheel.time, 48.0f) < 24 ? 1 : -1;  // one way only, the ball would shun the middle
    if (wheel.time < 2) return spin;                              // a first run waits for it
    if (std::fmod(wheel.time, 6.0f) > 4.5f && landsSafely(wheel, spin, 240)) return spin;
    for (int spare : {8, 4, 0})
        for (int frames = 0; frames < 60; frames += 2)
            for (int turn : {-1, 1}) {
                const auto safe = [&](int held) { return landsSafely(wheel, held < 0 ? -turn : turn, std::abs(held)); };
                if (safe(frames - spare) && safe(frames) && safe(frames + spare)) return frames > 0 ? turn : 0;
            }
    return 0;
}

static void play(app::VirtualPlayer& player) {
    const Wheel& wheel = player.the<GameManager>().run();
    for (int turn = 0;; player.settle()) {
        if (wheel.time > 2 && std::ranges::none_of(wheel.spikes, &Spike::shown))
            continue;  // the new ones aren't seen yet
        // Up to the wall, as nobody knows which spikes come then.
        const auto fly = [turn, there = false](Wheel& later, float seconds) mutable {
            Wheel next = later;
            there = there || next.advance(seconds, turn).wallHit;
            if (!there) later = next;
        };
        turn = bestTurn(player.foreseen(wheel, fly));
        player.holdHalf(turn);
    }
}

static const app::GamePlayer gamePlayer{"RoundBall", {.play = play}};

}  // namespace Tovani::Game::Casual::RoundBall
