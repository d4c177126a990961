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
        const Section& section = *std::ranges::find_if(game.placed.rbegin(), game.placed.rend(),
                                                       [](auto& s) { return s.switcher.isTouched; });
        const float goal = section.y + section.sectionGap - pickupReach;
        std::optional<std::vector<int>> taps;
        const auto left = static_cast<size_t>(std::max(0.0, due - player.now()) * 60);
        for (auto [spare, latest] :
             {std::pair{0.2f, left}, {0.04f, left}, {0.2f, size_t{3600}}, {0.04f, size_t{3600}}}) {
            Dangers dangers(game.placed, engine::Time::now, spare);
            taps =
                app::findTaps(player, Swim{&dangers, game.player, section.y - 2, goal, nextColorAt(section), latest});
            if (!taps) continue;
            if (latest != left && !taps->empty()) due = player.now() + (taps->back() + 40) / 60.0;
            break;
        }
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
