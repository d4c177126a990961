/*
 * Joins the rules of the game to the scene. The owner sets the callbacks, touches and frames drive
 * the rules, and the private stamps carry the animations from those events to the drawing.
 */
#pragma once
#include "games/brain/ls/rules.h"
#include "games/brain/ls/snakes.h"
#include "platform/kit/grid_layout.h"
#include "platform/look/bursts.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::LS {

/// The bed with its blocks. A snake wakes when it has no open end left.
class LoopBoard : public engine::Behaviour {
public:
    LoopBoard(const look::Palette& palette, const RudirDataModule& level);

    LoopGameplayControl game;
    // Worked out once in the constructor, so a level of another size needs a new board.
    const GridLayout layout;
    std::optional<Index> choosingBlock;  ///< in the editor
    std::function<void()> onClosed, onWin;

    void Restart();
    void Hint();
    float joinedShare() const;

    void awake() override;
    void update() override;
    void draw(Painter& p) override;
    void onPress(const engine::Touch& touch) override;

private:
    void begin();
    void noteClosed();
    void drawBed(Painter& p) const;
    void place(Painter& p, Index cell, float drop) const;
    Color colorOf(Index cell) const;
    float winPulse(Index cell) const;

    // Kept by reference, so the palette must outlive the board.
    const look::Palette& palette;
    look::Bursts* bursts = nullptr;
    GameElementColorType currentBlockColorType = BEGINNER_COLOR;
    // What noteClosed saw last, against which it finds newly closed blocks.
    std::set<Index> closed;
    CellGrid<look::Stamp> swollen;
    look::Stamp built, won;
};

}  // namespace Tovani::Game::Brain::LS
