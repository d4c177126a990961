/*
 * Solves a level with the game's own Board, as a check that shares none of the generator's packed
 * positions. It hands a start, a key for each board and a way to visit the next boards to the
 * general search.
 */
#pragma once
#include "games/brain/urb/rules.h"
#include "tools/levels/naive_search.h"

namespace Tovani::Game::Brain::URB {

/// The shortest way to join the path, in Star mode over all three stars.
inline levels::Search solveNaively(const Level& level, int limit, int mostMoves = INT_MAX) {
    const Board start(level);
    // Bits 0 to 3 are the openings, 32 keeps a look from being 0, the mark of an empty cell, and
    // 16 more means a star.
    std::vector<char> looks;  // tiles that look alike may change places
    for (const Tile& tile : start.tiles()) {
        int look = tile.p->hasStar ? 48 : 32;
        for (Tile::Path opening : tile.p->paths) look |= 1 << static_cast<int>(opening);
        looks.push_back(static_cast<char>(look));
    }
    std::vector<int> sliding;
    for (int tile = 0; tile < std::ssize(looks); ++tile)
        if (start.tiles()[tile].p->type == Tile::Type::Normal) sliding.push_back(tile);

    const auto keyOf = [&](const Board& board) {
        std::string key(board.size * board.size, 0);
        for (int tile : sliding) {
            const Index cell = board.tiles()[tile].position;
            key[cell.y * board.size + cell.x] = looks[tile];
        }
        return key;
    };
    // One copy is slid and taken back for each move. A Star board joined without its three stars
    // isn't visited, but still has to be restored.
    const auto eachMove = [&](const Board& from, auto visit) {
        std::optional<Board> board = from;
        for (int tile : sliding)
            for (Index direction : aboveBelowLeftRight) {
                if (!board->beginSlide(tile, direction)) continue;
                board->OnMoveTileComplete(tile);
                if (!board->isComplete() || from.mode == Level::LevelMode::Classic || board->stars() == 3)
                    visit(*board, board->isComplete());
                if (!board->UndoMove()) board.emplace(from);  // a complete board takes nothing back
            }
    };
    return levels::naiveSearch(start, limit, keyOf, eachMove, mostMoves);
}

}  // namespace Tovani::Game::Brain::URB
