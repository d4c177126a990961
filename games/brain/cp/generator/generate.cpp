/*
 * Makes the board files of all packs. For each stage, makeBoard carves a tree of pipes from the
 * start to the goals, fixes some tiles, adds decoys and turns the free tiles; it refuses boards
 * whose water could flow at once or whose ways are too short. Harvest gathers candidates with it,
 * and rising chooses among them by shortestWays.
 */
#include <map>

#include "engine/core/concat.h"
#include "games/brain/cp/generator/board_key.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"

namespace Tovani::Game::Brain::CP {

namespace {

struct Stage {
    int count, columns, rows, goals;
    float used;  // share of the cells that the water needs
    int fixed, holes;
};
// The counts of each pack add up to 40. Files are numbered on through its stages, so another count
// moves the numbers of the boards after it.
const std::vector<Stage> packs[StandartMode_maxPacks] = {
    {{2, 3, 3, 1, 0.55f, 0, 0},
     {4, 4, 4, 1, 0.55f, 0, 0},
     {6, 4, 4, 2, 0.7f, 1, 0},
     {8, 4, 5, 2, 0.7f, 1, 1},
     {10, 5, 5, 2, 0.7f, 2, 1},
     {10, 5, 6, 3, 0.7f, 2, 1}},
    {{10, 5, 6, 2, 0.75f, 2, 2}, {10, 6, 6, 3, 0.75f, 3, 2}, {10, 6, 7, 3, 0.75f, 3, 2}, {10, 6, 7, 4, 0.85f, 2, 2}},
    {{10, 7, 7, 4, 0.75f, 4, 3}, {10, 7, 8, 4, 0.75f, 4, 3}, {10, 8, 8, 5, 0.8f, 4, 3}, {10, 8, 9, 6, 0.8f, 3, 3}},
};

// Order matters: a carved cell holds its way in first, and the start's outlet is its
// connections[0].
void join(Board& board, Index cell, int side) {
    board[cell].connections.push_back(side);
    board[cell + sideSteps[side]].connections.push_back(oppositeSide(side));
}

/// Winds through free cells and ends in a goal. False when it has walled itself in too early.
bool carve(Board& board, Index at, int length, engine::Random& random) {
    int done = 0;
    for (; done < length; ++done) {
        std::vector<int> sides;
        for (int side = 0; side < 4; ++side)
            if (const Index next = at + sideSteps[side]; board.contains(next) && !board[next].exists())
                sides.push_back(side);
        if (sides.empty()) break;
        const int side = random.pick(sides);
        join(board, at, side);
        at = at + sideSteps[side];
    }
    // Marked even when the walk is too short or took no step, so a caller that wants to try again
    // must work on a copy.
    board[at].isGoalNode = board[at].isFixed = true;
    // A length of 9 needs 6 steps, and a length under 2 can't succeed.
    return done >= std::max(2, length * 2 / 3);
}

template <class Wanted>
std::vector<Index> shuffledCells(const Board& board, engine::Random& random, Wanted wanted) {
    auto cells = board.cells();
    std::erase_if(cells, [&](Index cell) { return !wanted(board[cell]); });
    random.shuffle(cells);
    return cells;
}

/// The fewest tiles between the start and each goal, summed, if every tile could be turned for each goal anew.
int shortestWays(const GameManager& game) {
    using Entry = std::pair<Index, int>;  // a cell, and the direction in which it is left
    std::vector<std::pair<Entry, int>> queue{{{game.startNode, game.graph[game.startNode].connections[0]}, 1}};
    std::set<Entry> seen;
    std::map<Index, int> reached;
    // Breadth first over cells and their ways out, so the first length found for a goal is its
    // shortest, and emplace keeps that one. A goal right beside the start counts 1.
    for (std::size_t i = 0; i < queue.size(); ++i) {
        const auto [from, length] = queue[i];
        const auto cell = game.getNextNode(from.first, from.second);
        if (!cell) continue;
        const Node& node = game.graph[*cell];
        for (int turns = 0; turns < (node.isFixed ? 1 : 4); ++turns) {
            const Openings open = turnedClockwise(node.openings(), turns);
            if (!opensTo(open, oppositeSide(from.second))) continue;
            if (node.isGoalNode) reached.emplace(*cell, length);
            for (int side = 0; side < 4; ++side)
                if (opensTo(open, side) && side != oppositeSide(from.second) && seen.insert({*cell, side}).second)
                    queue.push_back({{*cell, side}, length + 1});
        }
    }
    int sum = 0;
    for (auto [goal, length] : reached) sum += length;
    return sum;
}

std::optional<Board> makeBoard(const Stage& stage, engine::Random& random) {
    Board board(stage.columns, stage.rows);
    const Index start{random.range(0, stage.columns), 0};
    board[start].isStartNode = board[start].isFixed = true;
    const auto isFree = [](const Node& node) { return node.exists() && !node.isFixed; };
    // The first way gets two shares and each further goal one. For 5 by 5 cells, 0.7 and 2 goals,
    // 17 / 3 gives 5: a way of up to 10 steps, then a branch of up to 5.
    const int share = static_cast<int>(stage.used * stage.columns * stage.rows) / (stage.goals + 1);
    if (!carve(board, start, 2 * share, random)) return {};
    for (int goal = 1; goal < stage.goals; ++goal) {
        bool grown = false;
        for (Index fork : shuffledCells(board, random, isFree)) {
            Board tried = board;
            if (!(grown = carve(tried, fork, share, random))) continue;
            board = tried;
            break;
        }
        if (!grown) return {};
    }
    // Chosen before decoys are laid and tiles turned, so these lie on the water's way and stay as
    // solved.
    auto needed = shuffledCells(board, random, isFree);
    for (int i = 0; i < stage.fixed; ++i) board[needed[i]].isFixed = true;

    const std::vector<int> decoys[] = {{0, 2}, {0, 2}, {0, 1}, {0, 1}, {0, 1}, {0, 1, 2}};
    // So many cells from the front of the shuffled list stay empty; the rest become decoys.
    int holes = stage.holes;
    for (Index cell : shuffledCells(board, random, [](const Node& node) { return !node.exists(); }))
        if (holes-- <= 0) board[cell].connections = random.pick(decoys);
    for (Index cell : shuffledCells(board, random, isFree))
        for (int turns = random.range(0, 4); turns > 0; --turns) board[cell].Rotate();

    // The water is first traced after a move, so at the start none must be able to flow.
    const int out = board[start].connections[0];
    // A fixed tile next to the start still opens to it, so such boards are refused as well.
    if (opensTo(board[start + sideSteps[out]].openings(), oppositeSide(out))) return {};
    // With 2 goals, a share of 5 and 5 rows, the ways must add up to at least 3 * 5 * 4 / 5 = 12.
    const bool hasShortCut = shortestWays(GameManager(board)) < (stage.goals + 1) * std::min(share, stage.rows) * 4 / 5;
    return hasShortCut ? std::nullopt : std::optional(board);
}

}  // namespace

}  // namespace Tovani::Game::Brain::CP

void levels::generate(const std::filesystem::path& assets) {
    using namespace Tovani::Game::Brain::CP;
    uint64_t seed = 0;
    for (int pack = 1; pack <= StandartMode_maxPacks; ++pack) {
        int level = 0;
        for (const Stage& stage : packs[pack - 1]) {
            // Asks for four times as many candidates as are needed, 8 for a count of 2. Seeds
            // count on through all packs, so a stage put in between changes the seeds of those
            // after it.
            const auto found = harvest<Board>(
                stage.count * 4, ++seed, [&](engine::Random& random) { return makeBoard(stage, random); }, keyOf);
            const auto difficulty = [](const Board& board) { return shortestWays(GameManager(board)); };
            for (const Board& board : rising<Board>(found, stage.count, 5, difficulty))
                writeText(assets / engine::concat("LevelPack", pack, "/Board", ++level, ".txt"), textOf(board));
        }
    }
}
