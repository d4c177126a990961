/*
 * Registers an automatic player for VuzeZudiro. Each call of play reads the board, works out one
 * path of cells and drags along it, or taps the button to go on when the game is lost.
 */
#include "app/play/game_player.h"
#include "games/casual/vuzezudiro/field.h"

namespace Tovani::Game::Casual::VuzeZudiro {

// Makes the merge that lies highest; without one, lays the highest free pebble on the lowest column.
static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    const GameplayControl& board = field.board;
    player.wait(1.6);
    if (board.state == GameState::LOSE) return void(player.tap("继续玩"));

    std::vector<Cell> way;
    int heights[GameplayControl::boardW]{};
    const Block* highest = nullptr;
    for (const Block& block : board.listAllBlocks) {
        // A later find replaces an earlier one, so the order of listAllBlocks decides which merge
        // is played.
        if (auto found = board.wayToMerge(block); !found.empty()) way = found;
        heights[block.cell.x] = block.cell.y + 1;
        if (!block.attachedTo && !board.blockAt(block.cell + Cell{0, 1})) highest = &block;
    }
    if (way.empty() && highest) {
        const int lowest = static_cast<int>(std::ranges::min_element(heights) - heights),
                  top = GameplayControl::boardH - 1;
        // Goes up to the top row first, then across, so that the drag passes above the other
        // columns.
        way = {highest->cell, {highest->cell.x, top}, {lowest, top}};
    }
    std::vector<Vec2> points;
    for (Cell cell : way) points.push_back(player.at(field.pool(), Field::placeOf(cell.centre())));
    if (!points.empty()) player.drag(points, 0.2 + 0.1 * static_cast<double>(points.size()));
}

static const app::GamePlayer gamePlayer{"VuzeZudiro", {.play = play, .patience = 1200}};

}  // namespace Tovani::Game::Casual::VuzeZudiro
