#pragma once
#include "engine/core/color.h"
#include "games/puzzles/blockpuzzle/block_manager.h"
#include "games/puzzles/blockpuzzle/block_tray_manager.h"

namespace Tovani::Game::BlockPuzzle {

struct BombModedetails {
    Index block;
    int counter;  ///< placements until it goes off
};

/// It shrinks fast at first and slowly at last, and the seconds that a line adds to are read off its width.
class TimerBar {
public:
    static constexpr int TotalTimerValue = 120;
    static constexpr float fullWidth = 555, redWidth = 150;

    void RestartTimer(int seconds);
    void SetTimer(int timerToIncrease) { RestartTimer(TimerValue() + timerToIncrease); }
    void advance(float seconds) { elapsed += seconds; }
    float width() const { return fullWidth * shownSeconds() / TotalTimerValue; }
    int TimerValue() const { return static_cast<int>(shownSeconds()); }
    float untilEmpty() const { return duration - elapsed; }

private:
    float shownSeconds() const;
    float duration = TotalTimerValue, elapsed = 0;
};

enum class GameOverReason : uint8_t { none, noSpace, bomb, time };

/// One game. A move is resolved in the moment of its drop; the picture takes its time over it.
class GamePlay {
public:
    struct Cleared {
        Index cell;
        engine::Color color;
    };
    struct Move {
        std::vector<Index> placed;
        std::vector<Cleared> cleared;  ///< in the order of their lines, each cell once
        int lines = 0, points = 0;     ///< `points`: what the counter gains
        std::vector<Index> defused, newBombs;
        std::optional<Index> exploded;
    };

    GamePlay(GameMode mode, engine::Random& random);
    static GamePlay help(engine::Random& random);  ///< a small board, and a tray that the walkthrough fills

    GameMode GamePlayMode;
    BlockManager board;
    BlockTrayManager tray;
    std::vector<BombModedetails> bombPlacingDetails;
    TimerBar Timer;
    int score = 0, TotalMoves = 0;
    /// By the moves that stand. An undone one keeps its points on the counter and its seconds on the clock, so the
    /// next ones add only what goes beyond them.
    struct Earned {
        int points = 0, lines = 0;
    } earned;
    int timedLines = 0;  ///< that have moved the clock
    bool isHelpRunning = false;
    GameOverReason over = GameOverReason::none;

    std::optional<Move> PlaceObject(int slot, Index anchor);  ///< none: it doesn't fit
    void advance(float seconds);
    void refill();  ///< and ends the game when nothing on offer fits
    const BombModedetails* bombAt(Index cell) const;

private:
    void clearLines(Move& move);
    void BombCounter(Move& move);
    void PlaceBomb(Move& move);

    engine::Random* random;
};

}  // namespace Tovani::Game::BlockPuzzle
