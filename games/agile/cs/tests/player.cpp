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
        Dangers dangers(game.placed, engine::Time::now, 0.08f);
        const auto taps = app::findTaps(Swim{&dangers, game.player, section.y - 2, goal, nextColorAt(section)}, 4)
                              .value_or(std::vector{0});
        for (int frame = 0; game.player.body.y <= goal; ++frame) {
            if (std::ranges::count(taps, frame)) player.touch({800, 1500});
            else player.lift();
            player.frame();
        }
        player.lift();
        player.frame();
    }
}

static void rush(app::VirtualPlayer& player) {
    player.tapAt({800, 1500});
    player.wait(0.3);
}

static const app::GamePlayer gamePlayer{"CS", {.play = play, .giveUp = rush}};

}  // namespace Tovani::Game::Agile::CS
