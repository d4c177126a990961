#pragma once

#include <cmath>

#include "games/eliminate/tbp/rules.h"

/// Plays challenge levels by the real rules, with a steady hand: thinks a moment while the brick falls,
/// looks one brick ahead, turns, slides, and lets it fall fast.
namespace levels::tbp {

using namespace Tovani::Game::Eliminate::TBP;

struct Placement {
    int turns = 0, left = 0;
};

/// The board after a brick came down and everything settled; false when that ends the run.
inline bool settle(Board& board, Brick brick) {
    brick.y -= board.dropOf(brick);
    const int number = board.add(brick);
    for (auto rows = board.getClearRows(); !rows.empty(); rows = board.getClearRows()) {
        board.empty(rows);
        board.close(rows);
        for (auto loose = board.looseBricks(); !loose.empty(); loose = board.looseBricks())
            for (const int each : loose)
                while (board.fall(each)) {
                }
    }
    board.lift(board.liftRows());
    return board.top(number) < Board::rows;
}

/// Lower is better: little left of the block, nothing covered, a low and even surface.
inline float burden(const Board& board, GameMode mode) {
    if (mode == GameMode::CHALLENGE_MODE && board.top(1) == Board::gone) return -1000;
    int heights[Board::NUM_COL] = {}, left = 0, covered = 0, cover = 0;
    for (int x = 0; x < Board::NUM_COL; ++x) {
        int above = 0;
        for (int y = Board::rows + 2; y >= 0; --y) {
            const Board::BrickPart part = board.at(x, y);
            if (part.brick) {
                heights[x] = std::max(heights[x], y + 1);
                ++above;
            } else if (above) {
                ++covered;
                cover += std::min(above, 4);
            }
            left += part.brickType == Board::staticBrickType;
        }
    }
    float sum = 0.5f * float(left) + 3.6f * float(covered) + 0.7f * float(cover);
    for (int x = 0; x < Board::NUM_COL; ++x) {
        sum += 2.5f * float(heights[x]) + 0.04f * float(heights[x] * heights[x]);
        if (x) sum += 1.8f * float(std::abs(heights[x] - heights[x - 1]));
    }
    return sum;
}

template <class Try>
void eachPlacement(const Board& board, Brick brick, Try&& attempt) {
    const int shapes = brick.brickType == 6                                                   ? 1
                       : brick.brickType == 5 || brick.brickType == 2 || brick.brickType == 3 ? 2
                                                                                              : 4;
    for (int turns = 0; turns < shapes; ++turns, brick = board.rotate(brick)) {
        for (const int side : {-1, 1})
            for (Brick at = side < 0 ? brick : brick.moved(1, 0);
                 at.left() >= 0 && at.right() < Board::NUM_COL && board.canMove(at, 0, 0); at.x += side)
                attempt(at, Placement{turns, at.left()});
    }
}

inline Placement choose(const Round& round) {
    Placement best;
    float least = INFINITY;
    eachPlacement(round.board, *round.currentBrick, [&](const Brick& at, Placement placement) {
        Board board = round.board;
        if (!settle(board, at)) return;
        float burdenAfterNext = burden(board, round.gameMode);
        if (burdenAfterNext > -1000) {
            burdenAfterNext = 1e6;
            eachPlacement(board, Brick::spawnBrick(round.nextBrick).moved(5, Board::rows - 1),
                          [&](const Brick& next, Placement) {
                              Board after = board;
                              if (settle(after, next))
                                  burdenAfterNext = std::min(burdenAfterNext, burden(after, round.gameMode));
                          });
        }
        if (burdenAfterNext < least) {
            least = burdenAfterNext;
            best = placement;
        }
    });
    return best;
}

struct Result {
    bool completed = false;
    int bricks = 0;
    float seconds = 0;
};

inline Result solve(const Level& level, uint64_t seed) {
    constexpr float frame = 1 / 60.f, thought = 0.8f;
    engine::Random random(seed);
    Round round(random, level);
    int bricks = 0;
    for (; round.gameState == GameState::PLAYING && bricks < 400; ++bricks) {
        for (float time = 0; time < thought; time += frame) round.advance(frame);
        if (!round.currentBrick) continue;
        const Placement target = choose(round);
        for (int i = 0; i < target.turns; ++i) round.rotate();
        while (round.currentBrick->left() != target.left &&
               round.slide(target.left < round.currentBrick->left() ? -1 : 1)) {
        }
        round.startMoveFast();
        while (round.currentBrick && round.gameState == GameState::PLAYING) round.advance(frame);
        while (!round.currentBrick && round.gameState == GameState::PLAYING) round.advance(frame);
    }
    return {round.completed, bricks, round.passTime};
}

}  // namespace levels::tbp
