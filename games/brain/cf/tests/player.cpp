/*
 * Lets the virtual player solve a board by dragging along each colour's stored answer.
 */
#include "app/play/game_player.h"
#include "games/brain/cf/link_dot.h"

namespace Tovani::Game::Brain::CF {

static void play(app::VirtualPlayer& player) {
    const LinkDot& board = player.the<LinkDot>();
    for (const auto& answer : board.data().levelData.dotPoses) {
        std::vector<engine::Vec2> way;
        for (int cell : answer) way.push_back(player.at(board, board.centre(cell)));
        // The duration grows with the path: nine cells take 0.9.
        player.drag(way, 0.1 * static_cast<double>(way.size()));
    }
}

static const app::GamePlayer gamePlayer{"CF", {.play = play, .thinks = 2}};

}  // namespace Tovani::Game::Brain::CF
