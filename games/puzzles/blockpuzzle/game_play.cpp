/*
 * Plays a game move by move: PlaceObject checks the fit, fills cells, empties the slot, clears
 * lines, scores, deals again and lastly counts the bombs down. These steps share the board, the
 * tray and the bomb list, so their order matters. Once `over` is set, neither a drop nor the
 * passing of time changes the game. The clock keeps the seconds really left apart from the seconds
 * it shows.
 */
#include "games/puzzles/blockpuzzle/game_play.h"

namespace Tovani::Game::BlockPuzzle {

void TimerBar::RestartTimer(int seconds) {
    duration = static_cast<float>(std::clamp(seconds, 0, TotalTimerValue));
    elapsed = 0;
}

// Of 120 seconds with 12 gone it shows 120 * 2^-1 = 60. The comparison also keeps a duration of 0
// from being divided by.
float TimerBar::shownSeconds() const { return elapsed < duration ? duration * std::exp2(-10 * elapsed / duration) : 0; }

GamePlay::GamePlay(GameMode mode, engine::Random& random)
    : GamePlayMode(mode), board(mode == GameMode::hexa ? 9 : 10, mode == GameMode::hexa), random(&random) {
    // The pool is filled for this list and the first deal needs both pool and fill mode, so refill
    // comes last.
    tray.blockList = board.hexagonal ? hexBlocks() : squareBlocks();
    if (board.hexagonal) tray.upcomingBlockFillMode = UpcomingBlockFillMode::AddNewOnAnyUse;
    tray.FillProbabilityPool(board.hexagonal || mode == GameMode::plus ? tray.blockList.size() : classicShapes, random);
    refill();
}

GamePlay GamePlay::help(engine::Random& random) {
    GamePlay play(GameMode::classic, random);
    play.board = BlockManager(5, false);
    play.tray = {.blockList = helpBlocks()};
    play.isHelpRunning = true;
    return play;
}

std::optional<GamePlay::Move> GamePlay::PlaceObject(int slot, Index anchor) {
    const Block* shape = tray.blockContainer[slot];
    if (over != GameOverReason::none || !shape || !board.CheckForEmptyBlocks(*shape, anchor)) return {};
    Move move{.placed = covered(anchor, shape->objectBlocksids)};
    for (Index cell : move.placed) board.grid[cell].block = GameBlockColors::of(shape->thisBlockColorName);
    // The slot must be empty before refill looks at the tray, and the lines gone before it tests
    // what still fits.
    tray.blockContainer[slot] = nullptr;
    clearLines(move);
    // On top of 10 a cell, one line brings 100, two bring 300 and three 600.
    earned.points += 10 * static_cast<int>(move.placed.size()) + (50 * move.lines + 50) * move.lines;
    // After an undo `score` can be ahead: with 200 on the counter and 60 earned, the move gains 0.
    move.points = std::max(0, earned.points - score);
    score += move.points;
    if (!isHelpRunning) refill();
    ++TotalMoves;
    if (GamePlayMode == GameMode::bomb && over == GameOverReason::none) BombCounter(move);
    return move;
}

void GamePlay::clearLines(Move& move) {
    for (const Line& line : board.fullLines()) {
        ++move.lines;
        // A line that was undone and is made again doesn't pass the old mark, so its seconds
        // aren't added twice.
        if (++earned.lines > timedLines) {
            timedLines = earned.lines;
            if (GamePlayMode == GameMode::timer) Timer.SetTimer(5);
        }
        for (Index cell : line) {
            // Where lines cross, the second visit finds no colour left: each line counts, but the
            // cell is listed once.
            if (const auto color = std::exchange(board.grid[cell].block, {})) move.cleared.push_back({cell, *color});
            if (std::erase_if(bombPlacingDetails, [&](const BombModedetails& bomb) { return bomb.block == cell; }))
                move.defused.push_back(cell);
        }
    }
}

void GamePlay::refill() {
    tray.OnPlacingBlock(*random);
    const auto fits = [this](const Block* shape) { return shape && board.fitsAnywhere(*shape); };
    // An empty slot counts as one that doesn't fit.
    if (std::ranges::none_of(tray.blockContainer, fits)) over = GameOverReason::noSpace;
}

void GamePlay::advance(float seconds) {
    if (GamePlayMode != GameMode::timer || over != GameOverReason::none) return;
    Timer.advance(seconds);
    if (Timer.untilEmpty() <= 0) over = GameOverReason::time;
}

const BombModedetails* GamePlay::bombAt(Index cell) const {
    const auto found = std::ranges::find(bombPlacingDetails, cell, &BombModedetails::block);
    return found == bombPlacingDetails.end() ? nullptr : &*found;
}

// Counting stops at the first bomb to reach 0. New bombs come after the count, so they keep their
// full number for this move.
void GamePlay::BombCounter(Move& move) {
    for (BombModedetails& bomb : bombPlacingDetails)
        if (--bomb.counter <= 0) {
            move.exploded = bomb.block;
            break;
        }
    if (!move.exploded) return PlaceBomb(move);
    for (const BombModedetails& bomb : std::exchange(bombPlacingDetails, {})) board.grid[bomb.block].block.reset();
    over = GameOverReason::bomb;
}

void GamePlay::PlaceBomb(Move& move) {
    if (TotalMoves % 5 != 0) return;
    std::vector<Index> candidates = board.BlockList;
    std::erase_if(candidates, [this](Index cell) { return !board.isFilled(cell) || bombAt(cell); });
    random->shuffle(candidates);
    const size_t wanted = TotalMoves <= 50 ? 1 : TotalMoves <= 100 ? 2 : 3;
    for (Index cell : candidates) {
        if (move.newBombs.size() == wanted || bombPlacingDetails.size() >= 10) break;
        bombPlacingDetails.push_back({cell, random->range(6, 10)});
        move.newBombs.push_back(cell);
    }
}

}  // namespace Tovani::Game::BlockPuzzle
