#pragma once
#include "games/puzzles/blockpuzzle/game_play.h"

namespace Tovani::Game::BlockPuzzle {

/// The walkthrough: one shape fills a row, then one fills a column. Nothing else can be taken or laid.
class ClassicHelp_Gameplay {
public:
    enum class Step : uint8_t { row, rowComplete, column, columnComplete, helpComplete };
    Step step = Step::row;

    void PlaceObject(BlockTrayManager& tray) const;  ///< fills the tray for the step
    void OnLineComplete();
    /// True when a step has begun by itself.
    bool advance(float seconds);

    bool horizontal() const { return step < Step::column; }
    int usableSlot() const { return step == Step::row ? 0 : step == Step::column ? 2 : -1; }
    Index target() const { return horizontal() ? Index{1, 2} : Index{2, 1}; }
    bool highlights(Index cell) const { return (horizontal() ? cell.y : cell.x) == 2; }
    const char* text() const;

private:
    void next() { step = static_cast<Step>(static_cast<int>(step) + 1); }
    float praise = 0;  // seconds left of it
};

}  // namespace Tovani::Game::BlockPuzzle
