/*
 * Holds the levels, the board's cells and the run that plays on them. The caller feeds a
 * GameManager with taps and with the seconds of each frame, then fetches the events it has
 * gathered. Modes, flags and endings are states of its StateMachine, so a request that doesn't fit
 * the current state is dropped there.
 */
#pragma once
#include <utility>

#include "engine/core/random.h"
#include "games/puzzles/minesweeper/state_machine.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::MineSweeper {

// The values index levels, so both lists must keep the same order.
enum PlayMode { easy, normal, hard, superHard };

struct LevelSettings {
    const char* title;
    int rows, cols, bombs;
};
inline constexpr LevelSettings levels[]{
    {"简单", 8, 7, 7}, {"普通", 11, 9, 13}, {"困难", 13, 10, 20}, {"超难", 20, 15, 54}};

struct Cell {
    bool hasBomb = false, covered = true, marked = false;
    int bombsAround = 0;
    int lastWave = 0;  ///< that a flagged cell has passed on
};

// A won event names no particular cell; its index is just the default.
struct Event {
    enum Kind { opened, flagged, exploded, won, lost } kind;
    Index cell = {};
};

/// One run: the board, the waves that open it, and the clock.
class GameManager {
public:
    static inline PlayMode playMode = easy;

    GameManager(const LevelSettings& level, engine::Random& random);
    // The states' functions hold this, so in a copy they would still work on the first run.
    GameManager(const GameManager&) = delete;

    // Whoever moves bombs by hand must call CheckBombs afterwards, or the numbers stay old.
    CellGrid<Cell> cells;
    const int maxBombs;
    int currentFlags = 0, uncovered = 0;
    float play_time = 0;

    void advance(float seconds);
    void OnTap(Index cell);
    void PutFlag(Index cell);
    void Mark(bool flag) { ProcessEvent(flag ? "FLAG" : "PLAY"); }
    void ProcessEvent(std::string_view event) { stateMachine.ProcessTriggerEvent(event); }
    void CheckBombs();  ///< counts every cell's neighbours anew

    bool in(std::string_view state) const { return stateMachine.CurrentState() == state; }
    bool flagging() const { return in("MARK_FLAG"); }
    // Also true while bombs are waiting to explode after a loss.
    bool spreading() const { return !waiting.empty(); }
    // On the easy board this is 7 × 8 - 7 = 49.
    int safeCells() const { return cells.width() * cells.height() - maxBombs; }
    std::vector<Index> neighbours(Index cell) const;
    // Hands the events over once and leaves the list empty.
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    void CreateBoard();
    void Open(Index cell, int wave);
    void ExplodeAllBombs();

    struct Waiting {  // to be opened by a wave, or to explode
        Index cell;
        float seconds;
        int wave = 0;
    };
    engine::Random& random;
    StateMachine stateMachine;
    std::vector<Waiting> waiting;
    std::vector<Event> events;
    Index tapped;
    int waves = 0;
    // The states' updates take no arguments, so advance leaves the seconds here before it steps.
    float frame = 0;
};

}  // namespace Tovani::Game::MineSweeper
