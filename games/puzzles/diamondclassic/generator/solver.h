#pragma once
#include "games/puzzles/diamondclassic/supporter.h"
#include "games/puzzles/diamondclassic/touch.h"

namespace Tovani::Game::DiamondClassic {

inline bool atRest(const Board& board) {
    return Touch::ready(board) && board.DropTimer <= 0 &&
           std::ranges::none_of(board.jewels, [](const auto& jewel) { return jewel->isMove(); });
}

/// Plays nothing but the hint's move, one every 1.5 to 2 s. The seconds of play that it took to win, or none.
inline std::optional<float> solve(const Map& map, float seconds, uint64_t seed) {
    engine::Random random(seed);
    Board board(map, PlayMode::arcade, seconds, random);
    float nextMove = Board::runAt, played = 0;
    while (!board.over()) {
        board.step();
        if (board.isRun()) played += frameTime;
        if (board.age() < nextMove || !atRest(board)) continue;
        board.takeEvents();
        nextMove = board.age() + random.range(1.5f, 2.0f);
        if (const auto move = Supporter(board).MoveSupportObjects())
            for (Index cell : *move) Touch::point(board, cell, true);
    }
    return board.IsWin ? std::optional(played) : std::nullopt;
}

}  // namespace Tovani::Game::DiamondClassic
