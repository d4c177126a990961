#pragma once

#include "engine/draw/painter.h"
#include "games/eliminate/tbp/rules.h"
#include "platform/look/bursts.h"

namespace Tovani::Game::Eliminate::TBP {

/// A whole brick in the middle of a box: previews and the hold.
void drawBrick(engine::Painter& p, int brickType, engine::Vec2 centre, float side);

/// The shaft with everything that lies and falls in it.
class BoardView : public engine::Behaviour {
public:
    static constexpr float BRICK_SIZE = 64, rim = 16;
    static constexpr engine::Vec2 size{Board::NUM_COL * BRICK_SIZE + 2 * rim, Board::rows* BRICK_SIZE + 2 * rim};

    BoardView(const MainManager& manager, const look::Palette& palette) : manager(manager), palette(palette) {}

    void show(const Event& event, look::Bursts& bursts);
    engine::Vec2 centreOf(float x, float y) const;  ///< of a cell

    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Clearing {
        std::vector<int> rows;
        std::vector<Board::Row> parts;
        int popped = 0;  ///< columns
    };
    void drawResting(engine::Painter& p) const;
    void drawFalling(engine::Painter& p) const;
    void drawClearing(engine::Painter& p) const;
    float rowsAbove(int y) const;  ///< how far the cells of a row still are from their place

    const MainManager& manager;
    const look::Palette& palette;
    look::Bursts* bursts = nullptr;
    Clearing clearing;
    float clearedFor = 1;  ///< seconds
    std::vector<int> closed;
    float coming = 0, lifting = 0;  ///< 1 to 0, while rows come down or rise
    int lifted = 0;
    float landedFor = 1;
    float shownX = 0;  ///< the falling brick glides from column to column
};

}  // namespace Tovani::Game::Eliminate::TBP
