/*
 * Declares the playing field, which takes its finger handling from Carrier and answers with what
 * can be picked up, where it lands and what a tap does. The rules' state is in board and pieces.
 * Beside it are stamps of when things happened and references to the figures that react to them.
 */
#pragma once
#include "games/eliminate/merge/generate_pieces.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/carrier.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Eliminate::MG {

/// The tray, and below it the offer between the four power-ups. Slots 0 to 3 are theirs.
class Field : public Carrier {
public:
    // One past the last power-up, so any lower slot number is also a PowerupType.
    static constexpr int startingTile = powerupTypes;  ///< the offer's slot
    static constexpr float clearance = 30;             ///< between the finger and what it carries

    GameBoard board;
    GeneratePieces pieces{engine::dice()};

    Field() : Carrier(clearance) {}
    void startRun() override;
    std::vector<look::Panel::Choice> ways() override;
    // Takes the same way out as a full board, but with no reason given and no delay.
    void giveUp(Leaving) override { end({.delay = 0}); }
    static engine::Vec2 placeOf(Index cell);
    static engine::Vec2 slotMiddle(int slot);

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    // For one tile: popped when it is filled or levels up, poofed when a merge arrives or its
    // piece is destroyed, iced when a blast covers it.
    struct Marks {
        look::Stamp popped, poofed, iced;
    };
    CellGrid<Marks> marks{GameBoard::NUM_OF_TILES_PER_LINE, GameBoard::NUM_OF_TILES_PER_LINE};
    std::array<look::Stamp, powerupTypes> grantedAt;
    look::Stamp turnedAt, rolledAt;
    // Set together with rolled when a power-up is used, just before rolledAt is marked.
    Index rolledFrom;
    PowerupType rolled = PowerupType::Bomb;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Friend> cupcake;
    // Set by pieceAt() at the grip and handed to the rules by drop(); false for a single piece.
    bool heldPiece2 = false;
    int announced = 0;  // the score that pop-up words have told of

    std::optional<Taken> pieceAt(engine::Vec2 finger) override;
    void hover(int, engine::Vec2) override {}
    bool drop(int slot, engine::Vec2 middle) override;
    void tapped(int slot) override;
    Index cellUnder(int slot, engine::Vec2 middle) const;  // of a pair, the first piece's
    Pose restOf(int slot) const;
    bool usePowerup(PowerupType type, Index cell);

    void show(const GameBoard::Event& event);
    void announce(Index cell);
    void MagicEffect(Index cell);
    void StarEffect(Index cell);
    void blast(Index centre);
    void OnShowGameover();
    void end(Ending ending);

    void drawLadder(engine::Painter& p) const;
    void drawTiles(engine::Painter& p) const;
    void drawLanding(engine::Painter& p) const;
    void drawEffects(engine::Painter& p) const;
    void drawSlots(engine::Painter& p) const;
    void drawCarried(engine::Painter& p, int slot) const;
};

}  // namespace Tovani::Game::Eliminate::MG
