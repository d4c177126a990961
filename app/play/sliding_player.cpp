/*
 * Solves a sliding puzzle and plays the solution on the screen. `slidingSolution` brings pieces
 * home in small groups, each by a breadth-first search in `wayHome` that may not move pieces
 * already placed. `solveSlidingTable` then carries out the squares one by one.
 */
#include "app/play/sliding_player.h"

#include <algorithm>
#include <map>

#include "platform/kit/sliding/table.h"

namespace app {

using Tovani::Game::SlidingBoard;

namespace {

// The shortest way home for a few pieces, round those that have been placed.
std::vector<int> wayHome(const SlidingBoard& from, const std::vector<int>& group, const std::vector<int>& placed) {
    struct Step {
        SlidingBoard board;
        size_t before;
    };
    std::vector<Step> steps{{from, 0}};
    std::map<int, bool> seen;
    for (size_t at = 0; at < steps.size(); ++at) {
        // A copy, since `push_back` below may move the steps in memory.
        const SlidingBoard board = steps[at].board;
        if (std::ranges::all_of(group, [&](int number) { return board[number - 1] == number; })) {
            std::vector<int> way;
            // The empty square after a move is where the moved piece came from, which is what
            // `move` takes.
            for (; at > 0; at = steps[at].before) way.insert(way.begin(), steps[at].board.squareOf(0));
            return way;
        }
        for (int step : {1, -1, board.size(), -board.size()}) {
            const int square = board.squareOf(0) + step;
            if (square < 0 || square >= board.totalLength() || std::ranges::count(placed, board[square])) continue;
            SlidingBoard next = board;
            // Also refuses steps of 1 that wrap round a row's end.
            if (!next.move(square)) continue;
            int key = square;
            // Just the empty square and the group matter: on 4 by 4, empty at 5 and the piece at 9
            // give 89.
            for (int number : group) key = key * board.totalLength() + next.squareOf(number);
            if (!std::exchange(seen[key], true)) steps.push_back({std::move(next), at});
        }
    }
    return {};
}

}  // namespace

std::vector<int> slidingSolution(SlidingBoard board) {
    const int n = board.size(), lastRows = n * (n - 2);
    std::vector<int> moves, placed;
    const auto place = [&](const std::vector<int>& group) {
        for (int square : wayHome(board, group, placed)) board.move(square), moves.push_back(square);
        placed.insert(placed.end(), group.begin(), group.end());
    };
    // On 4 by 4 the groups are 1, 2, 3+4, 5, 6, 7+8, then 9+13, 10+14 and last 11, 12, 15. A row's
    // last two go together, because the last alone could be shut out by its placed neighbours.
    for (int number = 1; number < lastRows; ++number) {
        if (number % n == n - 1) place({number, number + 1});
        else if (number % n != 0) place({number});
    }
    for (int column = 1; column < n - 1; ++column) place({lastRows + column, lastRows + n + column});
    place({n * n - n - 1, n * n - n, n * n - 1});
    return moves;
}

void solveSlidingTable(VirtualPlayer& player) {
    const auto& table = player.the<Tovani::Game::SlidingTable>();
    player.wait(0.8);
    for (int square : slidingSolution(table.board())) {
        const engine::Vec2 from = player.at(table, table.placeOf(square));
        // Read afresh for each move, as the empty square wanders.
        const engine::Vec2 to = player.at(table, table.placeOf(table.board().squareOf(0)));
        if (table.slides()) player.drag({from, mix(from, to, 0.85f)}, 0.1);
        else player.tapAt(from), player.wait(0.1);
    }
}

}  // namespace app
