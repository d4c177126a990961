/*
 * Finds the next step towards the solved board. adviceFor walks a fixed list of numbers, collects
 * the cells that are already settled, and gives advice for the first entry that isn't. It keeps no
 * state, so it can be asked afresh after each move.
 */
#include "games/agile/fp/advice.h"

#include <algorithm>

namespace Tovani::Game::Agile::FP {

std::optional<Advice> adviceFor(const GameManager& board) {
    constexpr int below = GameManager::N, beside = 1;
    constexpr struct {
        // The offset leads from the partner's cell to the one behind it: for 3 and 4, 3 waits in
        // cell 3 and 4 goes to cell 3 + 4 = 7.
        int number, partner = 0, behind = 0;
    } way[]{{1}, {2}, {3, 4, below}, {5}, {6}, {7, 8, below}, {9, 13, beside}, {10, 14, beside}, {11}, {12}, {15}};

    const auto cellOf = [&](int number) {
        return static_cast<int>(std::ranges::find(board.all(), number) - board.all().begin());
    };
    std::bitset<GameManager::size> kept;
    for (const auto& [number, partner, behind] : way) {
        const int home = number - 1, corner = partner - 1, after = corner + behind;
        const bool there = board.inPlace(number);
        if (there && (!partner || board.inPlace(partner))) {
            kept.set(home);
            if (partner) kept.set(corner);
            continue;
        }
        if (!partner) return Advice{Advice::home, number, 0, home, kept};
        const int at = cellOf(number), other = cellOf(partner), gap = cellOf(0);
        const bool waits = at == corner;
        // Both are lined up, so the number turns into its home and the partner can follow into the
        // corner.
        if (other == after && waits) return Advice{Advice::home, number, partner, home, kept.set(after)};
        if (other == after && there && gap == corner)
            return Advice{Advice::home, partner, number, corner, kept.set(home)};
        // Here the partner blocks the turn, so it is first sent two steps from home: for 3 and 4
        // to cell 2 + 8 = 10.
        if ((waits && other == home) || (other == home + behind && (there || (waits && gap == home))))
            return Advice{Advice::away, partner, number, home + 2 * behind, kept};
        if (!waits) return Advice{Advice::ahead, number, partner, corner, kept};
        return Advice{Advice::behind, partner, number, after, kept.set(corner)};
    }
    return {};
}

}  // namespace Tovani::Game::Agile::FP
