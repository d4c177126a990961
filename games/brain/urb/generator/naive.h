#pragma once
#include "games/brain/urb/rules.h"
#include "tools/levels/naive_search.h"

namespace Tovani::Game::Brain::URB {

/// The shortest way to join the path, in Star mode over all three stars.
inline levels::Search solveNaively(const Level& level, int limit) {
    const auto keyOf = [](const Board& board) {
        std::string key(board.size * board.size, 0);
        for (const Tile& tile : board.tiles()) {
            char& cell = key[tile.position.y * board.size + tile.position.x];
            for (Tile::Path opening : tile.p.paths) cell = static_cast<char>(cell | 1 << static_cast<int>(opening));
            if (tile.p.hasStar) cell |= 16;
        }
        return key;
    };
    return levels::naiveSearch(Board(level), limit, keyOf, [](const Board& board, auto visit) {
        for (int tile = 0; tile < std::ssize(board.tiles()); ++tile)
            for (Index direction : aboveBelowLeftRight) {
                if (!board.CanMove(tile, direction)) continue;
                Board next = board;
                next.beginSlide(tile, direction);
                next.OnMoveTileComplete(tile);
                if (!next.isComplete() || next.mode == Level::LevelMode::Classic || next.stars() == 3)
                    visit(next, next.isComplete());
            }
    });
}

}  // namespace Tovani::Game::Brain::URB
