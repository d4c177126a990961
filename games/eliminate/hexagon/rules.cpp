/*
 * Turns the pattern strings into bricks and bricks into outlines. getBricks walks a pattern once
 * and gathers its cells by id; outline takes such a list of cells and returns the corners around
 * them. Both work in the same units, with y falling by one for each row, and neither keeps state.
 */
#include "games/eliminate/hexagon/rules.h"

namespace Tovani::Game::Eliminate::SH {

using engine::Vec2;

const std::array<std::string_view, 27> brickResources{
    "1 1 1 1 1",
    "1 1 1 1 2",
    "1 1 1-2 2 2",
    "1 1 1-2 2 3",
    "1 2 2 2 3",
    "1 1 2 3 3",
    "1 1-3 3 4 4",
    "1 1-2 2 2-3 3",
    "1 1 3 3 3.1 2 2 4 4",
    "1 2 3 3 4.1 2 6 5 5",
    "1 1 1 1 2.1 3 3 2 2",
    "1 2 3 3 3.1 5 3 4 3",
    "1 2 2 2 3.5 4 2 6 3",
    "1 1 2 2 3.1 1 4 2 3",
    "1 1 2 2 5.3 1 2 2 4",
    "1 1 1 3 3.1 2 1 4 5",
    "1 2 2 4 3.1 2 3 3 3",
    "3 3 2 4 4.3 2 2 2 4",
    "1 1 2 3 3.1 1 2 3 3",
    "3 1 1 2 2.3 3 1 2 2",
    "1 1 2 2 2.1 1 1 2 2",
    "3 1 1 2 2.3 3 4 4 4.5 5 5 6 4",
    "1 1 2 3 3.4 4 2 5 5.6 2 2 2 7",
    "1 2 2 2 3.1 1 2 3 3.1 4 4 4 3",
    "1 2 2 2 3.1 5 5 5 3.1 4 4 4 3",
    "1 2 2 2 3.1 1 1 1 3.4 4 4 3 3",
    "1 1 1 2 2.1 3 3 4 2.4 4 4 4 2",
};

// Separators stand between rows, so two of them mean three rows, and an empty pattern counts as
// one.
int rowsOf(std::string_view pattern) { return 1 + static_cast<int>(std::ranges::count(pattern, SEPARATOR)); }

// Turning the characters round reverses rows and columns together. This works because ids are
// single characters and the separators read the same both ways.
std::string reverse(std::string_view pattern) { return {pattern.rbegin(), pattern.rend()}; }

std::vector<BrickInfo> getBricks(std::string_view pattern) {
    std::vector<BrickInfo> bricks;
    auto add = [&](char key, Vec2 at, float size) {
        // An id seen before gets another cell, even in a later row; a new one goes to the end,
        // which keeps reading order.
        auto brick = std::ranges::find(bricks, key, &BrickInfo::key);
        if (brick == bricks.end()) brick = bricks.insert(brick, {key, at, {}});
        brick->pos = {std::min(brick->pos.x, at.x), std::max(brick->pos.y, at.y)};
        brick->listCells.push_back({key, at, size});
    };
    Vec2 at;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        if (c == SEPARATOR) at = {0, at.y - 1};
        if (c == SEPARATOR || c == ' ' || c == '-') continue;
        // A dash on either side makes a half cell. In "1 1-3 3 4 4" the second 1 starts at 1, the
        // first 3 at 1.5 and the next at 2.
        bool half = (i > 0 && pattern[i - 1] == '-') || (i + 1 < pattern.size() && pattern[i + 1] == '-');
        add(c, at, half ? 0.5f : 1);
        at.x += half ? 0.5f : 1;
    }
    return bricks;
}

// Needs at least one cell, and cells whose border is a single closed loop: the walk takes the
// first border and looks up each successor without checking for a miss.
std::vector<Vec2> outline(const std::vector<CellInfo>& cells, const std::array<float, 4>& inwards) {
    struct Border {
        Vec2 head, tail;
        size_t borderType;
    };
    constexpr Vec2 corners[]{{0, 0}, {1, 0}, {1, -1}, {0, -1}},
        halfCellCorners[]{{0, 0}, {0.5f, 0}, {0.5f, -1}, {0, -1}};
    std::vector<Border> borders;
    for (auto& cell : cells) {
        const Vec2* around = cell.size == 1 ? corners : halfCellCorners;
        for (size_t i = 0; i < 4; ++i) {
            // Comparing corners exactly is fine here, as cells lie on multiples of a half.
            const Border border{cell.pos + around[i], cell.pos + around[(i + 1) % 4], i};
            // A side of two cells runs once each way.
            auto shared =
                std::ranges::find_if(borders, [&](auto& e) { return e.head == border.tail && e.tail == border.head; });
            if (shared == borders.end()) borders.push_back(border);
            else borders.erase(shared);
        }
    }
    constexpr Vec2 inner[]{{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
    std::vector<Vec2> points;
    Border border = borders.front();
    for (size_t i = 0; i < borders.size(); ++i) {
        Border next = *std::ranges::find(borders, border.tail, &Border::head);
        // Only a change of direction gives a point, so straight runs merge. With 0.1 on all sides,
        // a top side meeting a right one at (1, 0) gives (0.9, -0.1).
        if (next.borderType != border.borderType)
            points.push_back(border.tail + inner[border.borderType] * inwards[border.borderType] +
                             inner[next.borderType] * inwards[next.borderType]);
        border = next;
    }
    return points;
}

}  // namespace Tovani::Game::Eliminate::SH
