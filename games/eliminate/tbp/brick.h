#pragma once

#include <algorithm>
#include <array>

namespace Tovani::Game::Eliminate::TBP {

struct Cell {
    int x = 0, y = 0;
    bool operator==(const Cell&) const = default;
};

inline constexpr int brickTypes = 7;  // L J Z S T I O

inline constexpr std::array<Cell, 4> BRICK_POS[brickTypes] = {
    {{{0, -1}, {0, 0}, {0, 1}, {1, -1}}},  {{{0, -1}, {0, 0}, {0, 1}, {-1, -1}}}, {{{-1, 0}, {0, 0}, {0, -1}, {1, -1}}},
    {{{1, 0}, {0, 0}, {0, -1}, {-1, -1}}}, {{{-1, 0}, {0, 0}, {1, 0}, {0, -1}}},  {{{0, -1}, {0, 0}, {0, 1}, {0, 2}}},
    {{{0, 0}, {1, 0}, {1, 1}, {0, 1}}},
};
/// What each type turns about, on both axes: I and O about the corner of their origin cell, the others about its
/// middle.
inline constexpr float ROTATE_POINTS[brickTypes] = {0, 0, 0, 0, 0, 0.5f, 0.5f};

/// A falling piece: four cells around its origin. Columns count from the left, rows from the floor.
struct Brick {
    int brickType = 0;
    Cell brickPos;
    std::array<Cell, 4> parts;

    static Brick spawnBrick(int brickType) { return {.brickType = brickType, .parts = BRICK_POS[brickType]}; }

    /// A quarter clockwise.
    Brick turned() const {
        const int corner = int(2 * ROTATE_POINTS[brickType]);
        Brick brick = *this;
        for (Cell& part : brick.parts) part = {part.y, corner - part.x};
        return brick;
    }
    Brick moved(int dx, int dy) const { return {brickType, {brickPos.x + dx, brickPos.y + dy}, parts}; }

    // From its origin.
    Cell botLeft() const { return {std::ranges::min(parts, {}, &Cell::x).x, std::ranges::min(parts, {}, &Cell::y).y}; }
    Cell topRight() const { return {std::ranges::max(parts, {}, &Cell::x).x, std::ranges::max(parts, {}, &Cell::y).y}; }
    bool hasPart(Cell pos) const { return std::ranges::find(parts, pos) != parts.end(); }

    // On the board.
    std::array<Cell, 4> cells() const {
        auto cells = parts;
        for (Cell& cell : cells) cell = {brickPos.x + cell.x, brickPos.y + cell.y};
        return cells;
    }
    int left() const { return brickPos.x + botLeft().x; }
    int right() const { return brickPos.x + topRight().x; }
    int bottom() const { return brickPos.y + botLeft().y; }
    int top() const { return brickPos.y + topRight().y; }
};

}  // namespace Tovani::Game::Eliminate::TBP
