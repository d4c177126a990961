#include "app/play/game_player.h"
#include "games/agile/cs/play.h"
#include "games/agile/cs/tests/swim.h"

namespace Tovani::Game::Agile::CS {

// From one colour switcher to the next.
static void play(app::VirtualPlayer& player) {
    const GameController& game = player.the<Play>().controller();
    if (game.startDelay > 0) return player.wait(1.6);
    for (;;) {
        const Section& section = *std::ranges::find_if(game.placed.rbegin(), game.placed.rend(),
                                                       [](auto& s) { return s.switcher.isTouched; });
        const float goal = section.y + section.sectionGap - pickupReach;
        std::optional<std::vector<int>> taps;
        for (float spare : {0.2f, 0.04f}) {
            Dangers dangers(game.placed, engine::Time::now, spare);
            if ((taps = app::findTaps(Swim{&dangers, game.player, section.y - 2, goal, nextColorAt(section)}, 2)))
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
