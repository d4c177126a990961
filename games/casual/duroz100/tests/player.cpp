/*
 * Plays the game by reading the pattern straight from the Run: play taps a nut not yet found,
 * giveUp a tile without one.
 */
#include "app/play/game_player.h"
#include "games/casual/duroz100/lawn.h"

namespace Tovani::Game::Casual::Duroz100 {

static void tapNext(app::VirtualPlayer& player, bool nut) {
    const Lawn& lawn = player.the<Lawn>();
    const Run& run = lawn.current();
    player.wait(0.3);
    if (!run.canClick()) return;
    const auto tile = std::ranges::find_if(run.pics, [nut](Tile t) { return t.inPattern == nut && !t.isHit; });
    // With the last nut found, the phase is still tapping until the next advance, so there may be
    // no tile left to tap.
    if (tile != run.pics.end())
        player.tapAt(player.at(lawn, lawn.boxOf(static_cast<int>(tile - run.pics.begin())).centre()));
}

static const app::GamePlayer gamePlayer{"Duroz100",
                                        {.play = [](app::VirtualPlayer& player) { tapNext(player, true); },
                                         .giveUp = [](app::VirtualPlayer& player) { tapNext(player, false); },
                                         .thinks = 0.2}};

}  // namespace Tovani::Game::Casual::Duroz100
