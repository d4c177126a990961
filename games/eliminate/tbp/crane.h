#pragma once

#include "games/eliminate/tbp/board_view.h"
#include "platform/look/friend.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::TBP {

/// The rope from the dinosaur's mouth over a pulley, on which it lowers each brick. A child of the board.
class Crane : public engine::Behaviour {
public:
    Crane(const MainManager& manager, const BoardView& board, look::Friend& dinosaur, const look::Palette& palette)
        : manager(manager), board(board), dinosaur(dinosaur), palette(palette) {}

    void update() override;
    void draw(engine::Painter& p) override;

private:
    const MainManager& manager;
    const BoardView& board;
    look::Friend& dinosaur;
    const look::Palette& palette;
    float x = 0, length = 0;  // of the pulley, and of the rope below it
};

}  // namespace Tovani::Game::Eliminate::TBP
