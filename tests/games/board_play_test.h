#pragma once
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test {

/// Plays a game whose moves are drawn on a board.
class BoardPlayTest : public Tovani::test::PlayTest {
protected:
    GameUser& user() { return the<Shell>().user(); }

    /// One stroke through points of the board, in its own coordinates.
    void draw(const engine::Object& board, std::vector<engine::Vec2> points) {
        for (engine::Vec2& point : points) {
            point = board.world() * point;
            point.y = engine::stage().screen().y - point.y;
        }
        player.drag(points, 0.1 * static_cast<double>(points.size()));
    }
};

}  // namespace Tovani::Game::test
