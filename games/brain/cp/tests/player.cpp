/*
 * Wins a board by tapping each tile until its openings equal those it would have at angle 0, so a
 * straight pipe at 180 degrees, which already looks right, gets no tap.
 */
#include "app/play/game_player.h"
#include "games/brain/cp/tiles.h"

namespace Tovani::Game::Brain::CP {

static void play(app::VirtualPlayer& player) {
    const Tiles& tiles = player.the<Tiles>();
    player.wait(1);
    for (Index cell : tiles.game.graph.cells())
        for (const Node& node = tiles.game.graph[cell];
             node.openings() != turnedClockwise(node.openings(), node.angle / 90);) {
            player.tapAt(player.at(tiles, tiles.layout.centre(cell)));
            player.wait(0.25);
        }
}

static const app::GamePlayer gamePlayer{"CP", {.play = play, .thinks = 0.7}};

}  // namespace Tovani::Game::Brain::CP
