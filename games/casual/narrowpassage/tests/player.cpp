#include "app/play/game_player.h"
#include "games/casual/narrowpassage/game_manager.h"
#include "games/casual/narrowpassage/tests/climb.h"

namespace Tovani::Game::Casual::NarrowPassage {

static void play(app::VirtualPlayer& player) {
    const Shaft& shaft = player.the<GameManager>().shaft();
    player.wait(0.6);
    for (;;) {
        const auto row = std::ranges::find_if(shaft.rows, [&](auto& one) { return shaft.player.y < one.y + 5; });
        const WallScript& next = row == shaft.rows.end() ? shaft.rows.back() : *row;
        auto taps = app::findTaps(player, Climb{shaft.player, next, 0.2f});
        if (!taps) taps = app::findTaps(player, Climb{shaft.player, next, 0.01f});
        // On the bat itself no stone can be in the finger's way.
        app::playFirstTap(player, taps, player.inWorld({0, shaft.player.y}));
    }
}

static const app::GamePlayer gamePlayer{"NarrowPassage", {.play = play}};

}  // namespace Tovani::Game::Casual::NarrowPassage
