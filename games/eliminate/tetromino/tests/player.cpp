#include "app/play/game_player.h"
#include "games/eliminate/tetromino/field.h"

namespace Tovani::Game::Eliminate::TT {

// Low, and with nothing open below.
static int costOf(const Grid& grid, const std::vector<Index>& cells) {
    int cost = 0;
    for (Index cell : cells) {
        cost += 3 * cell.y;
        for (Index under{cell.x, cell.y - 1}; under.y >= 0 && !grid.at(under) && !std::ranges::count(cells, under);
             --under.y)
            cost += 8;
    }
    return cost;
}

static void place(app::VirtualPlayer& player, bool well) {
    const Field& field = player.the<Field>();
    const Piece* best = nullptr;
    Index anchor{};
    int least = 0;
    for (const Piece& piece : field.offered().all())
        for (int y = -4; y < Grid::side; ++y)
            for (int x = -4; x < Grid::side; ++x) {
                if (!field.cells().checkIsHasSpace({x, y}, piece.cells)) continue;
                const int cost = (well ? 1 : -1) * costOf(field.cells(), covered({x, y}, piece.cells));
                if (!best || cost < least) least = cost, best = &piece, anchor = {x, y};
            }
    if (!best) return;
    const auto [left, right] = std::ranges::minmax(best->cells, {}, &Index::x);
    const int low = std::ranges::min(best->cells, {}, &Index::y).y;
    const engine::Vec2 finger{static_cast<float>(anchor.x) + static_cast<float>(left.x + right.x) / 2,
                              static_cast<float>(anchor.y + low) - 0.5f - Field::clearance};
    player.drag({player.at(field, Field::slotMiddle(best->slot)), player.at(field, Field::placeOf(finger))});
    player.wait(0.3);
}

static void play(app::VirtualPlayer& player) { place(player, true); }
static void pileUp(app::VirtualPlayer& player) { place(player, false); }

static const app::GamePlayer gamePlayer{"Tetromino", {.play = play, .giveUp = pileUp}};

}  // namespace Tovani::Game::Eliminate::TT
