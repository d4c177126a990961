/*
 * Fires the power-ups and the lightning on a board. Their blows go through hit(), which opens a
 * covered cell and leaves its jewel, or else destroys the jewel there. Single strikes and the
 * colour bomb's sweep also tell the board an event first, so that the lightning can be drawn. The
 * sweep runs on over time through board.after(), while its locks stay on the board until the last
 * step.
 */
#include "games/puzzles/diamondclassic/editor.h"

#include "games/puzzles/diamondclassic/jewel_controller.h"
#include "games/puzzles/diamondclassic/menu.h"

namespace Tovani::Game::DiamondClassic::Editor {

namespace {

// An overlay shields its jewel.
void hit(Board& board, Index cell) {
    if (board.map.isCovered(cell)) board.RemoveCellEffect(cell);
    else if (Jewel* jewel = board.jewelAt(cell)) JewelController::Destroying(board, *jewel);
}

void strike(Board& board, Index cell) {
    board.tell({Event::lightingPoint, pointOf(cell)});
    hit(board, cell);
}

void DestroyAround(Board& board, Index centre) {
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y) hit(board, centre + Index{x, y});
}

// `cell` must lie on the edge where `step` enters the board, as the loop ends at the first cell
// outside. The cells beside the line have their overlays opened as well.
void clearLine(Board& board, Index cell, Index step) {
    for (; board.map.contains(cell); cell = cell + step) {
        hit(board, cell);
        cellprocess(board, cell);
    }
}

bool rests(const Board& board, Index cell) { return board.jewelAt(cell) && !board.jewelAt(cell)->isMove(); }

// Goes column by column, upwards: with 9 rows, `visited` 10 is cell {1, 1}. Each call strikes one
// jewel at most and books the next call. The board is looked at afresh each time, so a jewel that
// falls into a cell already passed is left alone.
void sweepFrom(Board& board, int type, int visited) {
    for (; visited < columns * rows; ++visited) {
        const Index cell{visited / rows, visited % rows};
        if (!rests(board, cell) || board.jewelAt(cell)->type != type) continue;
        strike(board, cell);
        return board.after(0.3f, [&board, type, visited] { sweepFrom(board, type, visited + 1); });
    }
    // Takes back what DestroyAllType() added. An early return without a booked call would leave
    // the input locked.
    --board.inputLocks;
    board.clockStops -= board.arcade();
}

std::optional<Index> RandomPoint(Board& board) {
    std::vector<Index> plain, overlays;
    for (Index cell : board.map.cells())
        if (board.layers[cell] > 0) (board.map.isCovered(cell) ? overlays : plain).push_back(cell);
    board.random.shuffle(overlays);
    // Each overlay is tried once, in shuffled order, and then plain cells are drawn at random,
    // perhaps repeatedly. With 3 overlays, tries 0 to 2 are theirs and 3 to 61 go to plain cells.
    // With no plain cells it stops after the overlays, since there is nothing to pick from.
    for (size_t tries = 0; tries < 62 && (tries < overlays.size() || !plain.empty()); ++tries) {
        const Index cell = tries < overlays.size() ? overlays[tries] : board.random.pick(plain);
        if (rests(board, cell)) return cell;
    }
    return {};
}

std::optional<Index> RandomStarWinPosLower(Board& board) {
    if (!board.starwin) return {};
    std::vector<Index> lower;
    for (Index cell{board.starwin->PosMap.x, 0}; cell.y < board.starwin->PosMap.y; ++cell.y)
        if (board.map.isCell(cell)) lower.push_back(cell);
    return lower.empty() ? std::nullopt : std::optional(board.random.pick(lower));
}

}  // namespace

void empower(Board& board, Jewel& jewel, Power power) {
    jewel.PowerUp = power;
    jewel.poweredAt.mark();
    board.tell({power == Power::star ? Event::star : Event::powerUp, pointOf(jewel.PosMap)});
}

void PowerProcess(Board& board, const Jewel& jewel) {
    const Index cell = jewel.PosMap;
    switch (jewel.PowerUp) {
        case Power::bomb: board.tell({Event::boom, pointOf(cell)}); return DestroyAround(board, cell);
        // A row is cleared from column 0 on, wherever in it the jewel lies.
        case Power::row: board.tell({Event::rowLighting, pointOf(cell)}); return clearLine(board, {0, cell.y}, {1, 0});
        case Power::column:
            board.tell({Event::columnLighting, pointOf(cell)});
            return clearLine(board, {cell.x, 0}, {0, 1});
        case Power::clock: board.tell({Event::clock, pointOf(cell)}); return Menu::timeinc(board, Jewel::BonusTime);
        default: return;
    }
}

void cellprocess(Board& board, Index cell) {
    for (Index step : {Index{0, 1}, {1, 0}, {0, -1}, {-1, 0}}) board.RemoveCellEffect(cell + step);
}

void DestroyAllType(Board& board, int type) {
    ++board.inputLocks;
    board.clockStops += board.arcade();
    sweepFrom(board, type, 0);
}

void LightingRandomPoint(Board& board) {
    const auto cell = board.CellNotEmpty < 1 ? RandomStarWinPosLower(board) : RandomPoint(board);
    if (cell && board.jewelAt(*cell)) strike(board, *cell);
}

void addLighting(Board& board) {
    // Tries are bounded because a board may hold no plain jewel; then nothing is empowered.
    for (int tries = 0; tries < 63; ++tries) {
        Jewel* jewel = board.jewelAt({board.random.range(0, columns), board.random.range(0, rows)});
        if (jewel && jewel->PowerUp == Power::none)
            return empower(board, *jewel, board.random.chance(0.5f) ? Power::row : Power::column);
    }
}

}  // namespace Tovani::Game::DiamondClassic::Editor
