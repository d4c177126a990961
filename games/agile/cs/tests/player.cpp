/*
 * Plays the ball game by itself, planning on a simulated copy of the ball and the beads. Each
 * round searches for taps that lead to the end of the current section, plays at most the first,
 * and plans again from the real state.
 */
#include "app/play/game_player.h"
#include "games/agile/cs/play.h"
#include "games/agile/cs/tests/swim.h"

namespace Tovani::Game::Agile::CS {

// From one colour switcher to the next.
static void play(app::VirtualPlayer& player) {
    const GameController& game = player.the<Play>().controller();
    if (game.startDelay > 0) return player.wait(1.6);
    double due = 0;  // a new plan may not put off what the last one was about to do
    for (;;) {
        // Searching from the back finds the newest section whose switcher was touched; one must
        // exist by now.
        const Section& section = *std::ranges::find_if(game.placed.rbegin(), game.placed.rend(),
                                                       [](auto& s) { return s.switcher.isTouched; });
        const float goal = section.y + section.sectionGap - pickupReach;
        const auto left = static_cast<size_t>(std::max(0.0, due - player.now()) * 60);
        const auto plan = [&](size_t latest) -> std::optional<std::vector<int>> {
            // Wide margins are tried first, narrower ones only if no way is found.
            for (auto [spare, spareFrames] : {std::pair{0.65f, size_t{12}}, {0.45f, 8}, {0.25f, 4}, {0.04f, 0}}) {
                Dangers dangers(game.placed, engine::Time::now, spare, spareFrames);
                const Swim now{&dangers, game.player, section.y - 2, goal, nextColorAt(section), latest};
                if (auto taps = app::findTaps(player, now)) return taps;
            }
            return {};
        };
        auto taps = plan(left);
        // The new deadline lies 40 frames after the last tap: a last tap at frame 80 gives 2
        // seconds.
        if (!taps && (taps = plan(600)) && !taps->empty()) due = player.now() + (taps->back() + 40) / 60.0;
        // An empty plan arrives without a tap, so one frame just passes.
        if (taps && taps->empty()) player.frame();
        else app::playFirstTap(player, taps, Vec2{800, 1500});
    }
}

static void rush(app::VirtualPlayer& player) {
    player.tapAt({800, 1500});
    player.wait(0.3);
}

static const app::GamePlayer gamePlayer{"CS", {.play = play, .giveUp = rush}};

}  // namespace Tovani::Game::Agile::CS
