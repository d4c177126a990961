#include "app/play/game_player.h"
#include "games/brain/otd/drag_draw.h"

namespace Tovani::Game::Brain::OTD {

static void play(app::VirtualPlayer& player) {
    const DragDraw& board = player.the<DragDraw>();
    std::vector<engine::Vec2> way;
    for (int node : board.data().level().lvAnswerData) way.push_back(player.at(board, board.place(node)));
    for (size_t i = 1; i < way.size(); ++i)
        for (int step = 0; step <= 12; ++step) {
            player.touch(mix(way[i - 1], way[i], static_cast<float>(step) / 12));
            player.frame();
        }
    player.lift();
}

static const app::GamePlayer gamePlayer{"OTD", {.play = play, .thinks = 6}};

}  // namespace Tovani::Game::Brain::OTD
