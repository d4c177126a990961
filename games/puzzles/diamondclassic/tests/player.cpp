/*
 * Plays the game by dragging jewels through the virtual player. Each turn waits for the board to
 * rest, weighs the move that Supporter offers for each cell and drags the best one.
 */
#include "app/play/game_player.h"
#include "games/puzzles/diamondclassic/generator/solver.h"
#include "games/puzzles/diamondclassic/ui_manager.h"

namespace Tovani::Game::DiamondClassic {

// A move on a slab or below the star, where there is one.
static void play(app::VirtualPlayer& player) {
    const UIManager& field = player.the<UIManager>();
    player.wait(0.9);
    if (!player.waitFor([&] { return atRest(*field.board); })) return;
    const Board& board = *field.board;
    const Supporter supporter(board);
    std::optional<Move> best;
    int most = -1;
    for (Index cell : board.map.cells()) {
        const auto move = supporter.positionChecker(cell);
        if (!move) continue;
        const Index star = board.starwin ? board.starwin->PosMap : Index{-1, -1};
        // Adds the layers on both swapped cells, plus 1 if the jewel lies below the star in its
        // column. Without a star no column matches -1.
        const int worth = board.layers[cell] + board.layers[(*move)[0]] + (cell.x == star.x && cell.y < star.y);
        // Starting from -1, a move worth 0 still counts. Among equals the first stays.
        if (worth > most) most = worth, best = move;
    }
    if (best) player.drag({player.at(field, field.onScreen((*best)[0])), player.at(field, field.onScreen((*best)[1]))});
}

static const app::GamePlayer gamePlayer{"DiamondClassic", {.play = play, .thinks = 1}};

}  // namespace Tovani::Game::DiamondClassic
