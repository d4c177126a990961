#pragma once
#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "games/agile/fp/advice.h"

namespace Tovani::Game::Agile::FP {

/// Cells to move, one after another, for the next piece of advice: the shortest way that spares what is to be kept.
inline std::vector<int> wayOf(const Advice& advice, const GameManager& from) {
    struct Step {
        GameManager board;
        std::size_t before;
        int cell;
    };
    std::vector<Step> steps{{from, 0, 0}};
    std::map<std::pair<int, int>, bool> seen;  // by the places of the gap and of the number
    for (std::size_t at = 0; at < steps.size(); ++at) {
        const GameManager board = steps[at].board;
        if (board[advice.cell] == advice.number) {
            std::vector<int> way;
            for (; at > 0; at = steps[at].before) way.insert(way.begin(), steps[at].cell);
            return way;
        }
        for (int cell = 0; cell < GameManager::size; ++cell) {
            GameManager next = board;
            if (advice.kept[static_cast<std::size_t>(cell)] || !next.move(cell)) continue;
            const auto number = std::ranges::find(next.all(), advice.number) - next.all().begin();
            if (!std::exchange(seen[{cell, static_cast<int>(number)}], true)) steps.push_back({next, at, cell});
        }
    }
    return {};
}

/// Cells to move until the board is in order, for who looks at the advice again after each move.
inline std::vector<int> solution(GameManager board) {
    std::vector<int> moves;
    while (const auto advice = adviceFor(board)) {
        const std::vector<int> way = wayOf(*advice, board);
        if (way.empty() || moves.size() == 400) return {};  // it leads nowhere, or round in circles
        board.move(moves.emplace_back(way.front()));
    }
    return moves;
}

}  // namespace Tovani::Game::Agile::FP
