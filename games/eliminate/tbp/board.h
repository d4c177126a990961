#pragma once

#include <array>
#include <limits>
#include <span>
#include <string>
#include <vector>

#include "games/eliminate/tbp/brick.h"

namespace Tovani::Game::Eliminate::TBP {

/// What has come to rest. Every cell knows the brick it belongs to: after a clear, what is left of a brick
/// falls as one. A level's block may reach below the floor, hidden until it is lifted.
class Board {
public:
    static constexpr int NUM_COL = 10;
    static constexpr int rows = 20;            ///< a brick at rest above them ends the run
    static constexpr int staticBrick = 1;      ///< the number of the level's block
    static constexpr int staticBrickType = 8;  ///< cells of the level's block
    static constexpr int LIFT_ROW = 12;        ///< the block is lifted until it has so many rows above the floor
    static constexpr int gone = std::numeric_limits<int>::min();

    struct BrickPart {
        short brick = 0;  ///< 0: empty
        short brickType = 0;
    };
    using Row = std::array<BrickPart, NUM_COL>;

    /// A level's block, its rows from the top, 'x' filled.
    static Board spawnStaticBrick(std::span<const std::string> block);

    BrickPart at(int x, int y) const;
    const Row& row(int y) const;
    bool findPart(int x, int y) const { return at(x, y).brick != 0; }
    /// The sides and the floor are not looked at.
    bool canMove(const Brick& brick, int dx, int dy) const;
    /// The rows a straight drop would take.
    int dropOf(const Brick& brick) const;
    bool canRotate(const Brick& brick) const;
    /// The brick after a turn, pushed off the sides; as it was when it has no room there.
    Brick rotate(const Brick& brick) const;

    /// Lays the brick to rest; returns its number.
    int add(const Brick& brick);
    int top(int brick) const;     ///< its highest row, or `gone`
    int bottom(int brick) const;  ///< its lowest row, or `gone`
    int count(int brick) const;   ///< its cells

    std::vector<int> getClearRows() const;  ///< from the lowest
    void removePart(std::span<const int> rows);
    void close(std::span<const int> rows);  ///< what is above the emptied rows comes down

    std::vector<int> looseBricks() const;  ///< nothing below them: neither floor nor another brick
    bool checkAndFall(int brick);          ///< one row, if it can
    void lift(int rows);
    int liftRows() const;  ///< how far the level's block is to be lifted now

private:
    BrickPart& cell(int x, int y);

    std::vector<Row> grid;  ///< from the lowest
    int hidden = 0;         ///< rows below the floor
    short bricks = 0;
};

}  // namespace Tovani::Game::Eliminate::TBP
