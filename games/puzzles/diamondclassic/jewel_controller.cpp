/*
 * Turns the runs through one jewel's cell into a clearing. JewelProcessing queues the check, which
 * measures row and column, and the two lengths together decide between a plain clearing, one that
 * leaves a bomb and one that leaves a colour bomb. Destroying is the way out for a jewel: it
 * empties the grid cell and restarts the drop timer at once, and leaves effects, score and removal
 * to timed callbacks.
 */
#include "games/puzzles/diamondclassic/jewel_controller.h"

#include "games/puzzles/diamondclassic/editor.h"
#include "games/puzzles/diamondclassic/menu.h"

namespace Tovani::Game::DiamondClassic::JewelController {

namespace {

Run runThrough(const Board& board, int type, Index cell, Index step) {
    // A jewel that is still moving ends the run.
    const auto continues = [&](Index at) {
        const Jewel* jewel = board.jewelAt(at);
        return jewel && jewel->type == type && !jewel->isMove() && !board.map.isCovered(at);
    };
    Index first = cell, last = cell;
    while (continues(first - step)) first = first - step;
    while (continues(last + step)) last = last + step;
    Run run;
    // One of the two differences is 0, since step follows one axis: cells 3 to 5 give 2, the
    // shortest run that counts.
    if (last.x - first.x + last.y - first.y >= 2)
        for (Index at = first; at <= last; at = at + step) run.push_back(at);
    return run;
}

// False as soon as the run holds a crossing, so that no second power-up is placed by its position
// in the run.
bool NeiChecker(const Board& board, const Run& run) {
    return std::ranges::none_of(run, [&](Index at) { return board.jewelAt(at) && board.jewelAt(at)->isCrossing(); });
}

// Where a run of four leaves its bomb.
std::optional<Index> powerUp1(const Board& board, const Run& run) {
    return NeiChecker(board, run) ? std::optional(run[1]) : std::nullopt;
}

// Where a crossing or a run of five leaves its colour bomb.
std::optional<Index> PowerUpType(const Board& board, const Jewel& jewel, const Run& run) {
    if (jewel.isCrossing()) return jewel.PosMap;
    return NeiChecker(board, run) ? std::optional(run[2]) : std::nullopt;
}

void DoPowerUp(Board& board, Jewel& jewel) {
    if (jewel.PowerUp != Power::none) return;
    Editor::empower(board, jewel, Power::bomb);
    Editor::LightingRandomPoint(board);
    board.playAnimation(jewel.PosMap);
}

// The jewel's own cell can come up three times, as both runs contain it. Repeats do no harm,
// because Destroying has emptied the cell by then.
void CallDestroy(Board& board, const Jewel& jewel, std::optional<Index> UnDestroyPosition) {
    Run cells = jewel.listX;
    cells.push_back(jewel.PosMap);
    cells.insert(cells.end(), jewel.listY.begin(), jewel.listY.end());
    for (Index cell : cells) {
        Jewel* other = board.jewelAt(cell);
        if (!other || other->type != jewel.type) continue;
        if (cell == UnDestroyPosition) {
            DoPowerUp(board, *other);
            continue;
        }
        // One jewel carries the sound for the whole clearing.
        if (cell == cells.front() && other->PowerUp == Power::none) other->isSound = true;
        if (!other->isCrossing()) Destroying(board, *other);
    }
}

void JewelProcess(Board& board, Jewel& jewel) {
    jewel.listX = RowChecker(board, jewel.type, jewel.PosMap);
    jewel.listY = ColumnChecker(board, jewel.type, jewel.PosMap);
    const Run& run = jewel.listX.empty() ? jewel.listY : jewel.listX;
    // A crossing of 3 and 3 counts 6, its shared cell twice. As no run is shorter than 3, a count
    // of 3 or 4 is a single line.
    const size_t count = jewel.listX.size() + jewel.listY.size();
    if (count == 3) {
        CallDestroy(board, jewel, {});
    } else if (count == 4) {
        const auto place = powerUp1(board, run);
        // Read before CallDestroy, which may give this jewel its bomb. One that had a power
        // already gets no new one there, so it goes off instead.
        const bool fires = place == jewel.PosMap && jewel.PowerUp != Power::none;
        CallDestroy(board, jewel, place);
        if (fires) Destroying(board, jewel);
    } else if (count >= 5) {
        // Only the jewel in the chosen cell clears the run. One elsewhere in it removes just
        // itself.
        if (PowerUpType(board, jewel, run) != jewel.PosMap) return Destroying(board, jewel);
        CallDestroy(board, jewel, jewel.PosMap);
        // The type changes after CallDestroy, which compares the neighbours with the old one.
        jewel.type = colourBomb;
        Editor::empower(board, jewel, Power::colourBomb);
        Editor::LightingRandomPoint(board);
    }
}

}  // namespace

Run RowChecker(const Board& board, int type, Index cell) { return runThrough(board, type, cell, {1, 0}); }
Run ColumnChecker(const Board& board, int type, Index cell) { return runThrough(board, type, cell, {0, 1}); }

void JewelProcessing(Board& board, Jewel& jewel) {
    // The shared pointer keeps the jewel alive until the check, even if a new deal clears the
    // board's list.
    board.after(0, [&board, kept = jewel.shared_from_this()] { JewelProcess(board, *kept); });
}

void Destroying(Board& board, Jewel& jewel) {
    board.resetHint();
    // A second call must not score or set off the jewel's power again.
    if (jewel.type == starPiece || jewel.isDestroy) return;
    jewel.isDestroy = true;
    jewel.destroyedAt.mark();
    if (board.JewelSelected == &jewel) board.JewelSelected = nullptr;
    board.DropTimer = Jewel::droptime;
    board.JewelList[jewel.PosMap] = nullptr;
    board.playAnimation(jewel.PosMap);
    board.after(0.2f, [&board, kept = jewel.shared_from_this()] {
        board.tell({Event::burst, kept->position, kept->type});
        Editor::cellprocess(board, kept->PosMap);
        Editor::PowerProcess(board, *kept);
        Effect::SpawnNumber(board, kept->position);
        if (kept->isSound) board.tell({Event::clearSound});
        board.after(0.5f, [&board, kept] { std::erase(board.jewels, kept); });
    });
}

}  // namespace Tovani::Game::DiamondClassic::JewelController
