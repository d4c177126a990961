/*
 * Lets the virtual player play the game by itself. In the menu it dismisses the tutorial or goes
 * on; on the board it waits for the waves to end and then taps the cell that safestCell picks from
 * the open numbers.
 */
#include "app/play/game_player.h"
#include "games/puzzles/minesweeper/field.h"

namespace Tovani::Game::MineSweeper {

// From the numbers alone: a cell that must be safe, else the one that seems least dangerous.
static Index safestCell(const GameManager& run) {
    // A risk of -1 means that no open number touches the cell.
    CellGrid<float> risk(run.cells.width(), run.cells.height(), -1);
    CellGrid<char> bomb(run.cells.width(), run.cells.height());
    // Bombs found in the first round lower the missing count of numbers that were visited before
    // them, so a second round can find more.
    for (int round = 0; round < 2; ++round)
        for (const Index cell : run.cells.cells()) {
            if (run.cells[cell].covered) continue;
            std::vector<Index> unknown;
            int missing = run.cells[cell].bombsAround;
            for (const Index next : run.neighbours(cell))
                if (bomb[next]) --missing;
                else if (run.cells[next].covered) unknown.push_back(next);
            for (const Index next : unknown) {
                if (missing == 0) return next;
                // If a 2 has just two unknown neighbours left, both are bombs.
                bomb[next] = missing == std::ssize(unknown);
                risk[next] = std::max(risk[next], float(missing) / float(unknown.size()));
            }
        }
    // Open cells rank last with 2. One bomb among eight unknown cells gives 0.125, which beats the
    // 0.2 assumed for an untouched cell.
    return std::ranges::min(run.cells.cells(), {}, [&](Index cell) {
        return !run.cells[cell].covered ? 2 : risk[cell] < 0 ? 0.2f : risk[cell];
    });
}

static void sweep(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    player.wait(0.4);
    if (!field.run->spreading()) player.tapAt(player.at(field, field.placeOf(safestCell(*field.run))));
}

static void throughTheMenu(app::VirtualPlayer& player) {
    if (player.sees("不再显示")) player.tap("不再显示");
    else app::goOn(player);
}

static const app::GamePlayer gamePlayer{"MineSweeper", {.play = sweep, .menu = throughTheMenu, .thinks = 1.5}};

}  // namespace Tovani::Game::MineSweeper
