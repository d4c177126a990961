/*
 * Lets the virtual player win a level: it closes the help, clears the board and drags along the
 * solution in one stroke, a quarter of a second for each cell.
 */
#include "app/play/game_player.h"
#include "games/brain/cn/path_search.h"
#include "games/brain/cn/table.h"

namespace Tovani::Game::Brain::CN {

static void play(app::VirtualPlayer& player) {
    player.wait(0.5);
    if (player.sees("知道了")) player.tap("知道了");
    player.wait(1);
    const Table& table = player.the<Table>();
    // The solution begins at its first cell, so the path must be empty.
    if (table.game.length() > 0) player.tap("重来");
    std::vector<Vec2> way;
    for (Index cell : PathSearch(table.map).solve()) way.push_back(player.at(table, table.layout.centre(cell)));
    player.drag(way, 0.25 * static_cast<double>(way.size()));
}

static const app::GamePlayer gamePlayer{"CN", {.play = play, .thinks = 8}};

}  // namespace Tovani::Game::Brain::CN
