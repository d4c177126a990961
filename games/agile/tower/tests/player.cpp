/*
 * Plays the tower by itself, to go on or to lose, by waiting until the block is about to reach a
 * wanted offset from the top block and tapping then.
 */
#include "app/play/game_player.h"
#include "games/agile/tower/play.h"

namespace Tovani::Game::Agile::TT {

static void dropAt(app::VirtualPlayer& player, float off) {
    const GameManager& game = player.the<Play>().manager();
    player.wait(0.3);
    player.waitFor([&] {
        const auto soon = player.foreseen(game, [](auto& later, float seconds) { later.advance(seconds); });
        return std::fabs(soon.activeBlock.x - game.oldBlock().x - off) < 0.07f;
    });
    player.tapAt({540, 1500});
}

// From a full block, an offset of 1.3 leaves a width of about 1.1, so a second such drop misses.
static const app::GamePlayer gamePlayer{
    "Tower",
    {.play = [](auto& player) { dropAt(player, engine::dice().range(-0.2f, 0.2f)); },
     .giveUp = [](auto& player) { dropAt(player, 1.3f); }}};

}  // namespace Tovani::Game::Agile::TT
