/*
 * Registers an automatic player for this game with two ways of moving: play looks for the cheapest
 * place, pileUp for the dearest, so as to lose. Both go through place, which tries each offered
 * piece at each anchor and drags the best one there by finger.
 */
#include "app/play/game_player.h"
#include "games/eliminate/tetromino/tetromino_manager.h"

namespace Tovani::Game::Eliminate::TT {

// Low, snug, and with nothing open below.
static int costOf(const Grid& grid, const std::vector<Index>& cells) {
    int cost = 0;
    for (Index cell : cells) {
        cost += 3 * cell.y;
        // Each side touching a wall or a block saves 5, so a lone cell in the bottom left corner
        // costs -10.
        for (Index step : aboveBelowLeftRight) cost -= !grid.contains(cell + step) || grid.at(cell + step) ? 5 : 0;
        // The piece's own cells don't count as open, and the walk down stops at the first filled
        // cell.
        for (Index under{cell.x, cell.y - 1}; under.y >= 0 && !grid.at(under) && !std::ranges::count(cells, under);
             --under.y)
            cost += 8;
    }
    return cost;
}

static void place(app::VirtualPlayer& player, bool well) {
    const TetrominoManager& field = player.the<TetrominoManager>();
    const TetrominoBlockDrag* best = nullptr;
    Index anchor{};
    int least = 0;
    for (const TetrominoBlockDrag& piece : field.offered().all())
        for (int y = -4; y < Grid::side; ++y)
            for (int x = -4; x < Grid::side; ++x) {
                if (!field.cells().checkIsHasSpace({x, y}, piece.listTetromino)) continue;
                const int cost = (well ? 1 : -1) * costOf(field.cells(), covered({x, y}, piece.listTetromino));
                // Costs can be negative, so the first fitting place is taken through !best and not
                // by comparison with the initial 0.
                if (!best || cost < least) least = cost, best = &piece, anchor = {x, y};
            }
    if (!best) return;
    const auto [left, right] = std::ranges::minmax(best->listTetromino, {}, &Index::x);
    const int low = std::ranges::min(best->listTetromino, {}, &Index::y).y;
    const engine::Vec2 finger{static_cast<float>(anchor.x) + static_cast<float>(left.x + right.x) / 2,
                              static_cast<float>(anchor.y + low) - 0.5f - TetrominoManager::clearance};
    player.drag({player.at(field, TetrominoManager::slotMiddle(best->index)),
                 player.at(field, TetrominoManager::placeOf(finger))});
    player.wait(0.3);
}

static void play(app::VirtualPlayer& player) { place(player, true); }
static void pileUp(app::VirtualPlayer& player) { place(player, false); }

static const app::GamePlayer gamePlayer{"Tetromino", {.play = play, .giveUp = pileUp, .thinks = 1}};

}  // namespace Tovani::Game::Eliminate::TT
