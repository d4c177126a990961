#include "app/play/game_player.h"
#include "games/casual/roundball/game_manager.h"

namespace Tovani::Game::Casual::RoundBall {

static bool landsSafely(Wheel wheel, int turn, int frames) {
    for (int i = 0; i < 240 && wheel.Alive; ++i)
        if (wheel.advance(1 / 60.0f, i < frames ? turn : 0).wallHit) break;
    return wheel.Alive;
}

// The shortest turn that clears the landing place; now and then it spins the wheel for a new direction.
static void play(app::VirtualPlayer& player) {
    const Wheel& wheel = player.the<GameManager>().run();
    const auto hold = [&](int turn) { turn == 0 ? player.lift() : player.touch({turn > 0 ? 850.0f : 230.0f, 1650}); };
    const int spin = std::fmod(wheel.time, 48.0f) < 24 ? 1 : -1;  // one way only, the ball would shun the middle
    if (wheel.time < 2) return hold(spin);                        // a first run waits for it
    if (std::fmod(wheel.time, 6.0f) > 4.5f && landsSafely(wheel, spin, 240)) return hold(spin);
    for (int frames = 0; frames < 40; frames += 2)
        for (int turn : {-1, 1})
            if (landsSafely(wheel, turn, frames)) return hold(frames > 0 ? turn : 0);
}

static const app::GamePlayer gamePlayer{"RoundBall", {.play = play}};

}  // namespace Tovani::Game::Casual::RoundBall
