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
    brick.brickPos.y -= board.dropOf(brick);
    const int number = board.add(brick);
    for (auto rows = board.getClearRows(); !rows.empty(); rows = board.getClearRows()) {
        board.removePart(rows);
        board.close(rows);
        for (auto loose = board.looseBricks(); !loose.empty(); loose = board.looseBricks())
            for (const int each : loose)
                while (board.checkAndFall(each)) {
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
                 at.left() >= 0 && at.right() < Board::NUM_COL && at.bottom() >= 0 && board.canMove(at, 0, 0);
                 at.brickPos.x += side)
                attempt(at, Placement{turns, at.left()});
    }
}

inline Placement choose(const MainManager& manager) {
    Placement best;
    float least = INFINITY;
    eachPlacement(manager.board, *manager.currentBrick, [&](const Brick& at, Placement placement) {
        Board board = manager.board;
        if (!settle(board, at)) return;
        float burdenAfterNext = burden(board, manager.gameMode);
        if (burdenAfterNext > -1000) {
            burdenAfterNext = 1e6;
            eachPlacement(board, Brick::spawnBrick(manager.nextBrick).moved(5, Board::rows - 1),
                          [&](const Brick& next, Placement) {
                              Board after = board;
                              if (settle(after, next))
                                  burdenAfterNext = std::min(burdenAfterNext, burden(after, manager.gameMode));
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
    MainManager manager(random, level);
    int bricks = 0;
    for (; manager.gameState == GameState::PLAYING && bricks < 400; ++bricks) {
        for (float time = 0; time < thought; time += frame) manager.advance(frame);
        if (!manager.currentBrick) continue;
        const Placement target = choose(manager);
        for (int i = 0; i < target.turns; ++i) manager.rotate();
        while (manager.currentBrick->left() != target.left &&
               (target.left < manager.currentBrick->left() ? manager.moveLeft() : manager.moveRight())) {
        }
        manager.startMoveFast();
        while (manager.currentBrick && manager.gameState == GameState::PLAYING) manager.advance(frame);
        while (!manager.currentBrick && manager.gameState == GameState::PLAYING) manager.advance(frame);
    }
    return {manager.completed, bricks, manager.passTime};
}

}  // namespace levels::tbp
