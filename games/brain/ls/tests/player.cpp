/*
 * Lets the virtual player solve a level by tapping each block until it is right, waiting longer
 * than the 0.2 seconds of a turn between taps.
 */
#include "app/play/game_player.h"
#include "games/brain/ls/loop_board.h"

namespace Tovani::Game::Brain::LS {

static void play(app::VirtualPlayer& player) {
    const LoopBoard& board = player.the<LoopBoard>();
    player.wait(1);
    for (Index cell : board.game.listBlocks.cells())
        while (!board.game.isRight(cell)) {
            player.tapAt(player.at(board, board.layout.centre(cell)));
            player.wait(0.25);
        }
}

static const app::GamePlayer gamePlayer{"LS", {.play = play, .thinks = 0.3}};

}  // namespace Tovani::Game::Brain::LS
