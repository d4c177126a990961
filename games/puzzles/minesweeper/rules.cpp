/*
 * Plays a run by its rules. The constructor builds the states and steps once, which lays out the
 * board and leaves the run in PLAYING. After that OnTap opens, flags or explodes, and advance
 * moves the waves and the clock. Results are queued as events for the caller to take.
 */
#include "games/puzzles/minesweeper/rules.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::MineSweeper {

// Capping the bombs at the number of cells keeps CreateBoard from reading past the end of its
// shuffled places.
GameManager::GameManager(const LevelSettings& level, engine::Random& random)
    : cells(level.cols, level.rows), maxBombs(std::min(level.bombs, level.rows * level.cols)), random(random) {
    StateMachine& machine = stateMachine;
    machine.CreateState("START", [this] {
        CreateBoard();
        ProcessEvent("PLAY");
    });
    // A win is noticed here, in a step, and not in the tap that opens the last safe cell. While
    // flagging, the clock runs on but nothing checks for a win.
    machine.CreateState("PLAYING", [this] {
        play_time += frame;
        if (uncovered >= safeCells()) ProcessEvent("WIN");
    });
    machine.CreateState("MARK_FLAG", [this] { play_time += frame; });
    // Without an update these states leave the clock standing.
    for (const char* still : {"MARK_QUESTION", "GAME_OVER", "GAME_WIN"}) machine.CreateState(still);
    machine.CreateTransition("START", "PLAYING", "PLAY");
    machine.CreateTransition("PLAYING", "MARK_FLAG", "FLAG");
    machine.CreateTransition("MARK_FLAG", "PLAYING", "PLAY");
    machine.CreateTransition("PLAYING", "MARK_QUESTION", "QUESTION");
    machine.CreateTransition("MARK_QUESTION", "PLAYING", "PLAY");
    // ExplodeAllBombs runs while the state is still PLAYING. Neither end state has a way out, so a
    // finished run stays finished.
    machine.CreateTransition("PLAYING", "GAME_OVER", "BOMB", {}, [this] { ExplodeAllBombs(); });
    machine.CreateTransition("PLAYING", "GAME_WIN", "WIN", {}, [this] { events.push_back({Event::won}); });
    machine.SetCurrentState("START");
    machine.step();
}

void GameManager::CreateBoard() {
    std::vector<Index> places = cells.cells();
    random.shuffle(places);
    for (int i = 0; i < maxBombs; ++i) cells[places[i]].hasBomb = true;
    CheckBombs();
}

std::vector<Index> GameManager::neighbours(Index cell) const {
    static constexpr Index order[]{{-1, 1}, {-1, -1}, {1, 1}, {1, -1}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}};
    // Callers look the results up in cells without checking them.
    return WaveAlgorithm::GetAdjacentOnes(cells, cell, order);
}

void GameManager::CheckBombs() {
    for (const Index cell : cells.cells())
        cells[cell].bombsAround =
            int(std::ranges::count_if(neighbours(cell), [this](Index next) { return cells[next].hasBomb; }));
}

void GameManager::advance(float seconds) {
    // The list is emptied first, because Open and the branch below append to waiting during the
    // loop. What a wave adds now has its turn in a later call at the earliest.
    for (Waiting next : std::exchange(waiting, {})) {
        if ((next.seconds -= seconds) > 0) waiting.push_back(next);
        else if (cells[next.cell].hasBomb) events.push_back({Event::exploded, next.cell});
        else Open(next.cell, next.wave);
    }
    frame = seconds;
    stateMachine.step();
}

void GameManager::OnTap(Index cell) {
    if (flagging()) return PutFlag(cell);
    if (!in("PLAYING") || cells[cell].marked) return;
    // ExplodeAllBombs reads tapped, so it is set before the event.
    tapped = cell;
    if (cells[cell].hasBomb) ProcessEvent("BOMB");
    else Open(cell, ++waves);
}

void GameManager::PutFlag(Index at) {
    Cell& cell = cells[at];
    if (!cell.covered) return;
    cell.marked = !cell.marked;
    currentFlags += cell.marked ? 1 : -1;
    events.push_back({Event::flagged, at});
}

// An opened cell stops a wave by being uncovered. A flagged one stays covered, so it remembers the
// wave's number instead: wave 3 passes through it once and is turned back on its return, while
// wave 4 may pass again.
void GameManager::Open(Index at, int wave) {
    Cell& cell = cells[at];
    if (!cell.covered || cell.lastWave >= wave) return;
    cell.lastWave = wave;
    if (!cell.marked) {
        cell.covered = false;
        ++uncovered;
        events.push_back({Event::opened, at});
    }
    if (cell.bombsAround > 0) return;
    for (const Index next : neighbours(at))
        if (cells[next].covered) waiting.push_back({next, random.range(0.01f, 0.15f), wave});
}

void GameManager::ExplodeAllBombs() {
    events.push_back({Event::lost, tapped});
    // The tapped bomb has no delay and goes off in the next advance; the others follow within 1.5
    // seconds.
    for (const Index cell : cells.cells())
        if (cells[cell].hasBomb) waiting.push_back({cell, cell == tapped ? 0 : random.range(0.0f, 1.5f)});
}

}  // namespace Tovani::Game::MineSweeper
