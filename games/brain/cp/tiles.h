/*
 * Holds one level on screen: the game with its rules, and beside it, for each cell, what only the
 * eye needs, such as how wet it looks. The owner sets the callbacks, the engine drives update()
 * and draw(), and touches reach the game through the press and release handlers.
 */
#pragma once
#include "games/brain/cp/harbour.h"
#include "platform/kit/grid_layout.h"
#include "platform/look/bursts.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::CP {

/// The board on the wall: tiles that appear, turn, fill with water, and fall off when they weren't needed.
class Tiles : public engine::Behaviour {
public:
    Tiles(const look::Palette& palette, Board board, Vec2 room);

    // Declared before layout and tiles, whose sizes the constructor derives from it, as members
    // are initialised in the order of declaration.
    GameManager game;
    const GridLayout layout;
    // Called unchecked, so set both before the first update().
    std::function<void()> onGoal, onCompleted;

    float goalsReached() const;  ///< 0 to 1
    void letGo();

    void awake() override;
    void update() override;
    void draw(Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch&) override { letGo(); }

private:
    struct Tile {
        float randomTime = 0, wet = 0;
        look::Stamp refused, filled;
        Vec2 impulse;  // in cells a second
    };
    std::optional<Index> GetTileClicked(const engine::Touch& touch) const;
    void flow(Index cell);
    void complete();
    bool falls(Index cell) const { return game.levelCompleted && !game.graph[cell].connected; }
    void place(Painter& p, Index cell) const;
    void drawPlate(Painter& p, Index cell) const;
    void drawTile(Painter& p, Index cell) const;
    void drawWater(Painter& p, Index cell) const;

    // Kept by reference, so the palette must outlive this.
    const look::Palette& palette;
    CellGrid<Tile> tiles;
    look::Bursts* bursts = nullptr;
    std::optional<Index> held;
    int finger = -1;
    look::Stamp built = look::Stamp::now(), completed;
};

}  // namespace Tovani::Game::Brain::CP
