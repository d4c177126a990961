/*
 * Keeps the settled cells as rows from the lowest up, with row y stored at index y + hidden, so
 * that rows below the floor have a negative y. A falling piece is tried against these cells by
 * canMove and what builds on it, and add then writes it in under a fresh number. Full rows are
 * found by getClearRows, emptied by removePart and taken out by close. After that looseBricks
 * names what hangs free, and checkAndFall lowers one such brick by a row.
 */
#include "games/eliminate/tbp/board.h"

namespace Tovani::Game::Eliminate::TBP {

// The text starts with the top row while y grows upward, so the row number is turned over: of 15
// rows, row 0 becomes y 14. Each row must have at least NUM_COL characters.
static std::vector<Cell> getPositions(std::span<const std::string> rows) {
    std::vector<Cell> positions;
    for (int row = 0; row < int(rows.size()); ++row)
        for (int x = 0; x < Board::NUM_COL; ++x)
            if (rows[row][x] == 'x') positions.push_back({x, int(rows.size()) - 1 - row});
    return positions;
}

Board Board::spawnStaticBrick(std::span<const std::string> block) {
    Board board;
    // A block of 15 rows has 15 - 12 = 3 hidden: its lowest row lies at y -3 and its highest at y
    // 11.
    board.hidden = std::max(0, int(block.size()) - LIFT_ROW);
    // add counts on from here, so the first piece laid on the block gets number 2.
    board.bricks = staticBrick;
    for (const Cell at : getPositions(block)) board.cell(at.x, at.y - board.hidden) = {staticBrick, staticBrickType};
    return board;
}

const Board::Row& Board::row(int y) const {
    static const Row none{};
    const int index = y + hidden;
    return index >= 0 && index < int(grid.size()) ? grid[index] : none;
}

Board::BrickPart Board::at(int x, int y) const { return x >= 0 && x < NUM_COL ? row(y)[x] : BrickPart{}; }

Board::BrickPart& Board::cell(int x, int y) {
    // Grows upward only: y + hidden must not be negative. A later growth may move the rows, so the
    // reference is for use at once.
    if (y + hidden >= int(grid.size())) grid.resize(y + hidden + 1);
    return grid[y + hidden][x];
}

bool Board::canMove(const Brick& brick, int dx, int dy) const {
    return std::ranges::none_of(brick.cells(), [&](Cell part) { return findPart(part.x + dx, part.y + dy); });
}

int Board::dropOf(const Brick& brick) const {
    int drop = 0;
    while (drop < brick.bottom() && canMove(brick, 0, -drop - 1)) ++drop;
    return drop;
}

bool Board::canRotate(const Brick& brick) const {
    const Brick turned = brick.turned();
    return turned.bottom() >= 0 && canMove(turned, 0, 0);
}

Brick Board::rotate(const Brick& brick) const {
    Brick turned = brick.turned();
    // At most one side sticks out, so one of the two terms is 0: a left edge at -1 moves the brick
    // by 1, a right edge at 10 by -1.
    turned.brickPos.x += std::max(0, -turned.left()) - std::max(0, turned.right() - (NUM_COL - 1));
    return canMove(turned, 0, 0) ? turned : brick;
}

int Board::count(int brick) const {
    int cells = 0;
    for (const Row& row : grid) cells += int(std::ranges::count(row, brick, &BrickPart::brick));
    return cells;
}

int Board::add(const Brick& brick) {
    ++bricks;
    for (const Cell at : brick.cells()) cell(at.x, at.y) = {bricks, short(brick.brickType)};
    return bricks;
}

int Board::top(int brick) const {
    for (int i = int(grid.size()) - 1; i >= 0; --i)
        if (std::ranges::find(grid[i], brick, &BrickPart::brick) != grid[i].end()) return i - hidden;
    return gone;
}

int Board::bottom(int brick) const {
    for (int i = 0; i < int(grid.size()); ++i)
        if (std::ranges::find(grid[i], brick, &BrickPart::brick) != grid[i].end()) return i - hidden;
    return gone;
}

std::vector<int> Board::getClearRows() const {
    std::vector<int> full;
    for (int y = 0; y <= rows; ++y)
        if (std::ranges::all_of(row(y), &BrickPart::brick)) full.push_back(y);
    return full;
}

void Board::removePart(std::span<const int> rows) {
    for (const int y : rows) grid[y + hidden].fill({});
}

void Board::close(std::span<const int> rows) {
    // From the last to the first, as each erase shifts the rows above it. This needs the rows in
    // ascending order, as getClearRows gives them.
    for (size_t i = rows.size(); i-- > 0;) grid.erase(grid.begin() + rows[i] + hidden);
}

std::vector<int> Board::looseBricks() const {
    std::vector<bool> held(bricks + 1), seen(bricks + 1);
    for (int i = 0; i < int(grid.size()); ++i) {
        for (int x = 0; x < NUM_COL; ++x) {
            const int brick = grid[i][x].brick;
            if (brick == 0) continue;
            seen[brick] = true;
            // At the floor and below it the brick stands in for its own support, which keeps the
            // index off row -1. A cell over its own brick holds nothing. A brick on top of a loose
            // one counts as held until that one has moved away.
            const int below = i > hidden ? grid[i - 1][x].brick : brick;
            if (i <= hidden || (below != 0 && below != brick)) held[brick] = true;
        }
    }
    std::vector<int> loose;
    for (int brick = 1; brick <= bricks; ++brick)
        if (seen[brick] && !held[brick]) loose.push_back(brick);
    return loose;
}

bool Board::checkAndFall(int brick) {
    const auto mine = [&](int i, int x) { return grid[i][x].brick == brick; };
    for (int i = 0; i < int(grid.size()); ++i)
        for (int x = 0; x < NUM_COL; ++x)
            if (mine(i, x) && (i <= hidden || (grid[i - 1][x].brick != 0 && !mine(i - 1, x)))) return false;
    // The first pass has shown that every cell can go down. Going from the lowest row up, each
    // swap meets a cell that is empty or was just emptied by the same brick.
    for (int i = 1; i < int(grid.size()); ++i)
        for (int x = 0; x < NUM_COL; ++x)
            if (mine(i, x)) std::swap(grid[i][x], grid[i - 1][x]);
    return true;
}

// Only the offset changes, so all cells rise together. More rows than are hidden would make it
// negative; liftRows stays within that.
void Board::lift(int rows) { hidden -= rows; }

int Board::liftRows() const {
    const int top = this->top(staticBrick), bottom = this->bottom(staticBrick);
    // `gone` has to be caught before -bottom, which would overflow.
    if (bottom == gone || bottom >= 0 || top >= LIFT_ROW - 1) return 0;
    // With the top at 8 and the bottom at -5, it rises by min(11 - 8, 5) = 3.
    return std::min(LIFT_ROW - 1 - top, -bottom);
}

}  // namespace Tovani::Game::Eliminate::TBP
