/*
 * Lets the virtual player make one move per call: it restarts a board that is already complete,
 * then drags the first needed piece that isn't laid along its way home. Extra pieces are skipped,
 * as the solution has no place for them.
 */
#include "app/play/game_player.h"
#include "games/brain/hp/main_controller.h"

namespace Tovani::Game::Brain::HP {

static void play(app::VirtualPlayer& player) {
    player.wait(0.7);
    const MainController& board = player.the<MainController>();
    if (board.region().CheckGameComplete()) player.tap("重来");
    for (int id = 0; id < std::ssize(board.region().pieces); ++id) {
        const Piece& piece = board.region().pieces[id];
        if (piece.isExtra || piece.onBoard()) continue;
        const auto way = board.wayHome(id);
        return player.drag({player.at(board, way[0]), player.at(board, way[1])}, 0.5);
    }
}

static const app::GamePlayer gamePlayer{"HP", {.play = play, .thinks = 2}};

}  // namespace Tovani::Game::Brain::HP
