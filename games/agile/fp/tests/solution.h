#pragma once
#include <algorithm>
#include <map>
#include <queue>
#include <vector>

#include "games/agile/fp/rules.h"

namespace Tovani::Game::Agile::FP {

/// Cells to move, one after another, until the board is in order: a few numbers at a time, those before staying.
inline std::vector<int> solution(GameManager board) {
    std::vector<int> moves, fixed;
    for (const std::vector<int>& group :
         std::vector<std::vector<int>>{{1, 2}, {3, 4}, {5, 6}, {7, 8}, {9, 13}, {10, 14}, {11, 12, 15}}) {
        fixed.insert(fixed.end(), group.begin(), group.end());
        auto seen = [&](const GameManager& b) {  // the others are all alike
            GameManager::Cells cells = b.all();
            for (int& c : cells)
                if (c != 0 && std::ranges::find(fixed, c) == fixed.end()) c = -1;
            return cells;
        };
        std::map<GameManager::Cells, std::vector<int>> ways{{seen(board), {}}};
        std::queue<GameManager> open;
        for (open.push(board);; open.pop()) {
            board = open.front();
            const auto way = ways[seen(board)];
            if (std::ranges::all_of(fixed, [&](int n) { return board.inPlace(n); })) {
                moves.insert(moves.end(), way.begin(), way.end());
                break;
            }
            for (int cell = 0; cell < GameManager::size; ++cell) {
                GameManager next = board;
                bool stays = std::ranges::count(fixed, board[cell]) > std::ranges::count(group, board[cell]);
                if (stays || !next.move(cell) || ways.contains(seen(next))) continue;
                auto longer = way;
                longer.push_back(cell);
                ways[seen(next)] = longer;
                open.push(next);
            }
        }
    }
    return moves;
}

}  // namespace Tovani::Game::Agile::FP
