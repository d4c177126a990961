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
            for (Tile::Path opening : tile.p->paths) cell = static_cast<char>(cell | 1 << static_cast<int>(opening));
            if (tile.p->hasStar) cell |= 16;
        }
        return key;
    };
    return levels::naiveSearch(Board(level), limit, keyOf, [](const Board& from, auto visit) {
        std::optional<Board> board = from;
        for (int tile = 0; tile < std::ssize(from.tiles()); ++tile)
            for (Index direction : aboveBelowLeftRight) {
                if (!board->beginSlide(tile, direction)) continue;
                board->OnMoveTileComplete(tile);
                if (!board->isComplete() || from.mode == Level::LevelMode::Classic || board->stars() == 3)
                    visit(*board, board->isComplete());
                if (!board->UndoMove()) board.emplace(from);  // a complete board takes nothing back
            }
    });
}

}  // namespace Tovani::Game::Brain::URB
