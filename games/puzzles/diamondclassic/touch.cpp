/*
 * Turns presses and drags on cells into swaps of neighbouring jewels, and watches for the moment
 * when no move is left. The first point selects a jewel; a second, one step away, ends in a
 * colour-bomb strike, a swap that makes a line, or a refusal shown as a nudge. The selection and
 * the timers live in Board, and update takes frameTime off the timers per call, so it belongs in
 * the board's fixed step.
 */
#include "games/puzzles/diamondclassic/touch.h"

#include "games/puzzles/diamondclassic/editor.h"
#include "games/puzzles/diamondclassic/jewel_controller.h"
#include "games/puzzles/diamondclassic/jewel_spawn.h"
#include "games/puzzles/diamondclassic/supporter.h"

namespace Tovani::Game::DiamondClassic::Touch {

namespace {

bool movable(const Board& board, const Jewel& jewel) { return !jewel.isMove() && !board.map.isCovered(jewel.PosMap); }

bool DistanceCheck(Index a, Index b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1; }

// Whether a would be in a line in b's cell. It is still in its own, which must not count.
bool BackChecker(const Board& board, const Jewel& a, const Jewel& b) {
    for (auto checker : {JewelController::RowChecker, JewelController::ColumnChecker}) {
        Run run = checker(board, a.type, b.PosMap);
        std::erase_if(run, [&](Index cell) { return cell == a.PosMap || cell == b.PosMap; });
        // b's own cell is taken out, so two others are enough for three. They must lie within 2 of
        // each other: with b at x 3, cells 2 and 4 pass, but 2 and 5 fail when a leaves a gap at
        // 4. The differences carry a sign, so the run has to come in ascending order.
        if (run.size() > 2 || (run.size() == 2 && run[1].x - run[0].x <= 2 && run[1].y - run[0].y <= 2)) return true;
    }
    return false;
}

void ListSwap(Board& board, Jewel& a, Jewel& b) {
    std::swap(board.JewelList[a.PosMap], board.JewelList[b.PosMap]);
    std::swap(a.PosMap, b.PosMap);
}

void JewelSwap(Board& board, Jewel& a, Jewel& b) {
    if (a.position.x != b.position.x) a.X = b.position.x, b.X = a.position.x;
    else a.Y = b.position.y, b.Y = a.position.y;
    board.tell({Event::swap});
}

void WaitToBack(Board& board, Jewel& a, Jewel& b) {
    board.supportTimeRp = 1.5f;
    board.clicktime = 0.2f;
    // A colour bomb needs no line and is tried first; next to a star piece it falls through to the
    // line test.
    if ((a.type == colourBomb || b.type == colourBomb) && a.type != starPiece && b.type != starPiece) {
        Editor::DestroyAllType(board, a.type == colourBomb ? b.type : a.type);
        JewelSwap(board, a, b);
        for (Jewel* jewel : {&a, &b}) JewelController::Destroying(board, *jewel);
    } else if (BackChecker(board, a, b) || BackChecker(board, b, a)) {
        ListSwap(board, a, b);
        for (Jewel* jewel : {&a, &b}) JewelController::JewelProcessing(board, *jewel);
        JewelSwap(board, a, b);
    } else {
        a.nudge = b.PosMap - a.PosMap;
        b.nudge = a.PosMap - b.PosMap;
        a.nudgedAt = b.nudgedAt = look::Stamp::now();
        board.tell({Event::unswap});
    }
}

void waitnomove(Board& board) {
    board.JewelSelected = nullptr;
    board.supportTimeRp = 5;
    // Both counters are raised now and lowered after 3.5 s, one second after the new deal. The 5 s
    // set above outlast that wait.
    ++board.inputLocks, ++board.clockStops;
    board.after(noMoveSeconds, [&board] { JewelSpawn::Respawn(board); });
    board.after(noMoveSeconds + 1, [&board] { --board.inputLocks, --board.clockStops; });
}

void ShowMoveHint(Board& board) {
    if (board.SupportObj || (board.SupportObj = Supporter(board).MoveSupportObjects())) return;
    board.tell({Event::noMove});
    if (board.arcade()) waitnomove(board);
    else board.IsLose = true;
}

void MoveHintCountdown(Board& board) {
    if (!board.isRun()) return;
    board.supportTime -= frameTime;
    if (board.supportTimeRp <= 0 && board.spawnStart) ShowMoveHint(board);
    else board.supportTimeRp -= frameTime;
}

}  // namespace

bool ready(const Board& board) { return !board.down() && board.clicktime <= 0; }

void point(Board& board, Index cell, bool pressed) {
    Jewel* jewel = board.jewelAt(cell);
    if (!ready(board) || !jewel || !movable(board, *jewel) || jewel == board.JewelSelected) return;
    // The selection is dropped before the second jewel is judged, so pointing at one that is no
    // neighbour clears it and picks nothing new.
    Jewel* first = std::exchange(board.JewelSelected, nullptr);
    if (!first) board.JewelSelected = pressed ? jewel : nullptr;
    else if (movable(board, *first) && DistanceCheck(first->PosMap, cell)) WaitToBack(board, *first, *jewel);
}

void update(Board& board) {
    board.clicktime -= frameTime;
    if (board.JewelSelected) board.supportTime = 3;
    MoveHintCountdown(board);
}

}  // namespace Tovani::Game::DiamondClassic::Touch
