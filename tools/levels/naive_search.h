#pragma once
#include <algorithm>
#include <climits>
#include <deque>
#include <optional>
#include <string>
#include <unordered_set>

namespace levels {

struct Search {
    std::optional<int> moves;  ///< none: not won within the limit
    int positions = 0;         ///< looked at; a measure of how hard the level is
};

/// Tries all moves, the shortest sequences first: a check on a generator's own solver by the game's real rules.
/// `eachMove(position, visit)` calls `visit(next, won)` for every move that can be made. To show that a known solution
/// is the shortest, `mostMoves` one below its length is enough, and much cheaper.
template <class Position, class KeyOf, class EachMove>
Search naiveSearch(const Position& start, int limit, KeyOf keyOf, EachMove eachMove, int mostMoves = INT_MAX) {
    Search result;
    std::unordered_set<std::string> seen{keyOf(start)};
    for (std::deque<std::pair<Position, int>> open{{start, 0}};
         !open.empty() && !result.moves && result.positions < limit; open.pop_front(), ++result.positions) {
        const int moves = open.front().second + 1;
        eachMove(open.front().first, [&](const Position& next, bool won) {
            if (won) result.moves = moves;
            else if (moves < mostMoves && seen.insert(keyOf(next)).second) open.emplace_back(next, moves);
        });
    }
    return result;
}

/// The moves that level `index` of `count` should take: from `first` to `last`, a breather after each hard one.
inline int parOf(int index, int count, int first, int last) {
    constexpr int wave[5] = {0, 0, 1, -1, 1};
    const int even = first + (index * (last - first) + count / 2) / (count - 1);
    return std::max(first + (index > 1), even + wave[index % 5]);
}

}  // namespace levels
