#include "app/play/game_player.h"
#include "games/brain/otd/drag_draw.h"

namespace Tovani::Game::Brain::OTD {

static void play(app::VirtualPlayer& player) {
    const DragDraw& board = player.the<DragDraw>();
    std::vector<engine::Vec2> way;
    for (int node : board.data().level().lvAnswerData) way.push_back(player.at(board, board.place(node)));
    player.drag(way, 0.2 * static_cast<double>(way.size()));
}

static const app::GamePlayer gamePlayer{"OTD", {.play = play, .thinks = 6}};

}  // namespace Tovani::Game::Brain::OTD
