/*
 * Builds the lists of shapes that the trays deal from. Each family is drawn once as text, and
 * inAllTurns reads it into cells and turns it until it looks as it did at first. The lists are
 * static and built on first use, so spans and pointers to their blocks stay valid while games run.
 */
#include "games/puzzles/blockpuzzle/shapes.h"

namespace Tovani::Game::BlockPuzzle {

namespace {

using enum BlockColorName;

struct Family {
    const char* name;
    std::string_view rows;  // from the top, a space between them
    BlockColorName color;
    int weight;  // of each of its turns
};

// Sorting makes two equal shapes compare equal whatever order their cells came in, which the loop
// in inAllTurns needs in order to stop. `cells` must not be empty.
std::vector<Index> anchoredAtFirst(std::vector<Index> cells) {
    std::ranges::sort(cells);
    return covered(Index{} - cells[0], cells);
}

std::vector<Block> inAllTurns(std::initializer_list<Family> families, Index (*turn)(Index)) {
    std::vector<Block> blocks;
    for (const Family& family : families) {
        std::vector<Index> cells;
        Index cell;
        for (char sign : family.rows) {
            if (sign == '#') cells.push_back(cell);
            // A dot only moves on by a column; a space goes back to column 0 of the next row.
            cell = sign == ' ' ? Index{0, cell.y + 1} : cell + Index{1, 0};
        }
        const auto first = cells = anchoredAtFirst(cells);
        char letter = 'A';
        // Symmetry decides the number of blocks: "Square" gives only SquareA, "Two" gives TwoA and
        // TwoB, "Corner" goes up to CornerD. `turn` has to lead back to the start, or this never
        // ends.
        do {
            blocks.push_back({std::string(family.name) + letter++, cells, family.color, family.weight});
            std::ranges::transform(cells, cells.begin(), turn);
            cells = anchoredAtFirst(cells);
        } while (cells != first);
    }
    return blocks;
}

}  // namespace

std::span<const Block> squareBlocks() {
    // The order matters: the first nine families make 1+2+2+2+2+1+1+4+4 = 19 blocks, the number in
    // classicShapes. A family added among them would shift that limit.
    static const auto blocks = inAllTurns(
        {
            {"Dot", "#", PURPLE, 4},
            {"Two", "##", YELLOW, 6},
            {"Three", "###", ORANGE, 6},
            {"Four", "####", RED, 4},
            {"Five", "#####", PURPLE, 3},
            {"Square", "## ##", GREEN, 10},
            {"Crate", "### ### ###", BROWN, 3},
            {"Nook", "## #.", BLUE, 4},
            {"Corner", "### #.. #..", GREEN, 2},
            {"Tee", "### .#.", PURPLE, 2},
            {"StepLeft", "##. .##", RED, 2},
            {"StepRight", ".## ##.", YELLOW, 2},
            {"HookLeft", "### #..", ORANGE, 1},
            {"HookRight", "### ..#", BLUE, 1},
            {"Cross", ".#. ### .#.", RED, 2},
            {"Arch", "### #.#", BROWN, 1},
            {"Hammer", "### .#. .#.", YELLOW, 1},
        },
        [](Index cell) { return Index{-cell.y, cell.x}; });
    return blocks;
}

// Each row lies half a cell further left than the one above it.
std::span<const Block> hexBlocks() {
    // With rows shifted like this the turn is a sixth of a circle: (1,0) goes to (1,1), (0,1),
    // (-1,0), (-1,-1), (0,-1) and back.
    static const auto blocks = inAllTurns(
        {
            {"Dot", "#", PURPLE, 8},
            {"Two", "##", BROWN, 2},
            {"Four", "####", RED, 4},
            {"Diamond", "## ##", YELLOW, 4},
            {"FlagLeft", "### .#.", GREEN, 1},
            {"FlagRight", "### ..#", BLUE, 1},
            {"Arch", "##. #.#", ORANGE, 1},
        },
        [](Index cell) { return Index{cell.x - cell.y, cell.x}; });
    return blocks;
}

std::span<const Block> helpBlocks() {
    // Anchors are chosen by hand here. "Row" reaches from one cell before its anchor to three
    // after it, so an anchor in column 1 fills columns 0 to 4, the whole width of the help board.
    static const Block blocks[]{
        {"Row", {{0, 0}, {-1, 0}, {1, 0}, {2, 0}, {3, 0}}, RED},     {"Nook", {{0, 0}, {1, 0}, {0, 1}}, YELLOW},
        {"Square", {{0, 0}, {1, 0}, {0, 1}, {1, 1}}, GREEN},         {"Two", {{0, 0}, {1, 0}}, ORANGE},
        {"Column", {{0, 0}, {0, -1}, {0, 1}, {0, 2}, {0, 3}}, BLUE},
    };
    return blocks;
}

}  // namespace Tovani::Game::BlockPuzzle
