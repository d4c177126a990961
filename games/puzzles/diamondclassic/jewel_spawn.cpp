/*
 * Deals the board, moves jewels frame by frame and refills what clearings empty. A dealt or
 * dropped jewel takes its grid cell at once and gets its goal in baseY; move then brings the drawn
 * position there and has the landed jewel look for runs. When DropTimer runs out, the gaps close
 * first, then new jewels fill what is left, and last a due star is placed on the full board.
 */
#include "games/puzzles/diamondclassic/jewel_spawn.h"

#include "engine/core/log.h"
#include "games/puzzles/diamondclassic/editor.h"
#include "games/puzzles/diamondclassic/jewel_controller.h"
#include "games/puzzles/diamondclassic/supporter.h"

namespace Tovani::Game::DiamondClassic {

namespace {

constexpr int spawnRow = 11, mostDeals = 100;
constexpr float fallSpeed = 10, swapSpeed = 8, arrivalDistance = 0.15f;

int RandomJewel(Board& board) { return board.random.range(0, board.arcade() ? 6 : 7); }

Jewel& Spawn(Board& board, Index cell, int fromRow) {
    Jewel& jewel = *board.jewels.emplace_back(std::make_shared<Jewel>());
    jewel.type = RandomJewel(board);
    jewel.PosMap = cell;
    jewel.position = pointOf({cell.x, fromRow});
    jewel.baseY = float(cell.y);
    board.JewelList[cell] = &jewel;
    return jewel;
}

void StartGameSpawn(Board& board) {
    // Read before the list is cleared, which may free the jewel that starwin points to.
    const Index star = board.starwin ? board.starwin->PosMap : Index{-1, -1};
    board.JewelSelected = nullptr;
    board.JewelList = {columns, rows};
    board.jewels.clear();
    for (int x = 0; x < columns; ++x)
        for (Index cell{x, rows - 1}; cell.y >= std::max(0, board.map.topLock(x)); --cell.y) {
            if (!board.map.isCell(cell)) continue;
            // The deal falls as one block: row 0 starts in row 11, row 3 in row 14.
            Jewel& jewel = Spawn(board, cell, cell.y + spawnRow);
            if (cell != star) continue;
            jewel.type = starPiece;
            jewel.PowerUp = Power::star;
            board.starwin = &jewel;
        }
}

void SpawnJe(Board& board) {
    if (!board.spawnStart) return;
    for (int x = 0; x < columns; ++x) {
        int posX = 0;
        for (Index cell{x, board.map.topLock(x) + 1}; cell.y < rows; ++cell.y) {
            if (!board.map.isCell(cell) || board.JewelList[cell]) continue;
            // posX counts the new jewels of this column, so three gaps start in rows 11, 12 and 13
            // and don't overlap.
            Jewel& jewel = Spawn(board, cell, spawnRow + posX++);
            if (board.arcade() && board.random.range(0, 100) == 83) jewel.PowerUp = Power::clock;
        }
    }
}

// The lowest free cell that no lock bars; holes are fallen through.
Index PosChecker(const Board& board, Index from) {
    // The jewel's own cell is taken, so it comes back when nothing below is free, or at once when
    // the cell is a lock.
    Index lowest = from;
    for (Index cell = from; cell.y >= 0 && !board.map.isLock(cell); --cell.y)
        if (board.map.isCell(cell) && !board.JewelList[cell]) lowest = cell;
    return lowest;
}

void DropAll(Board& board) {
    // The lower cells of a column have to come first. PosChecker looks past other jewels, so with
    // row 0 empty the jewel of row 2 would otherwise overtake the one in row 1.
    for (Index cell : board.map.cells()) {
        Jewel* jewel = board.JewelList[cell];
        if (!jewel) continue;
        jewel->PosMap = PosChecker(board, cell);
        if (jewel->PosMap == cell) continue;
        std::swap(board.JewelList[cell], board.JewelList[jewel->PosMap]);
        jewel->baseY = float(jewel->PosMap.y);
    }
}

void ShowStar(Board& board) {
    if (!std::exchange(board.showstar, false)) return;
    int x = 0;
    do x = board.random.range(0, columns);
    while (board.map.ColumnNull(x));
    board.starwin = board.JewelList[{x, board.map.MaxCell(x)}];  // the refill has left no cell empty
    board.starwin->type = starPiece;
    Editor::empower(board, *board.starwin, Power::star);
}

void MoveToStart(Board& board, Jewel& jewel) {
    jewel.Y.reset();
    board.resetHint();
    if (jewel.position.y - *jewel.baseY > arrivalDistance) {
        jewel.position.y -= fallSpeed * frameTime;
        return;
    }
    // Clearing baseY ends the fall.
    jewel.position.y = *std::exchange(jewel.baseY, {});
    jewel.landedAt.mark();
    if (!board.map.isLock(jewel.PosMap)) JewelController::JewelProcessing(board, jewel);
}

void slide(float& at, std::optional<float>& goal) {
    if (!goal) return;
    // At 60 frames a second a step is about 0.13. One of more than twice arrivalDistance could
    // jump over the goal and swing back and forth.
    if (std::fabs(*goal - at) <= arrivalDistance) at = *std::exchange(goal, {});
    else at += std::copysign(swapSpeed * frameTime, *goal - at);
}

}  // namespace

void JewelSpawn::Respawn(Board& board) {
    for (int deal = 0; deal < mostDeals; ++deal) {
        StartGameSpawn(board);
        // The search reads the grid's types, so it needn't wait for the jewels to land.
        if (Supporter(board).MoveSupportObjects()) return board.tell({Event::deal});
    }
    engine::logWarning("No move in ", mostDeals, " deals: the level is lost");
    board.IsLose = true;
}

void Process::move(Board& board, Jewel& jewel) {
    if (jewel.baseY) MoveToStart(board, jewel);
    slide(jewel.position.x, jewel.X);
    slide(jewel.position.y, jewel.Y);
}

void Process::DropTimerCd(Board& board) {
    // A timer at or below 0 is idle, so the refill runs once, in the frame in which the countdown
    // ends.
    if (board.DropTimer <= 0 || (board.DropTimer -= frameTime) > 0) return;
    DropAll(board);
    SpawnJe(board);
    ShowStar(board);
}

}  // namespace Tovani::Game::DiamondClassic
