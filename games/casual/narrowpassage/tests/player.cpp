/*
 * Plays the game by itself: it picks the row ahead, searches for taps that lead through it, plays
 * the first and plans again from the new state.
 */
#include "app/play/game_player.h"
#include "games/casual/narrowpassage/game_manager.h"
#include "games/casual/narrowpassage/tests/climb.h"

namespace Tovani::Game::Casual::NarrowPassage {

static void play(app::VirtualPlayer& player) {
    const Shaft& shaft = player.the<GameManager>().shaft();
    player.wait(0.6);
    for (;;) {
        // Rows are stored from low to high, so the first match is the nearest one not yet passed.
        const auto row = std::ranges::find_if(shaft.rows, [&](auto& one) { return shaft.player.y < one.y + 5; });
        const WallScript& next = row == shaft.rows.end() ? shaft.rows.back() : *row;
        std::optional<std::vector<int>> taps;
        // Wide margins are tried first; the last try accepts almost none but may take 30 seconds
        // of play instead of 5.
        for (auto [spare, patience] : {std::pair{0.35f, 300}, {0.2f, 300}, {0.01f, 1800}}) {
            Climb now{shaft.player, next, spare};
            now.patience = patience;
            if ((taps = app::findTaps(player, now))) break;
        }
        app::playFirstTap(player, taps, {970, 1380});  // the thumb rests where the hand has shown
    }
}

static const app::GamePlayer gamePlayer{"NarrowPassage", {.play = play}};

}  // namespace Tovani::Game::Casual::NarrowPassage
