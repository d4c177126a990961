/*
 * Deals the boards and keeps a run's score and time: OnClick judges a press and deals the next
 * board on a hit, pass spends the time.
 */
#include "games/agile/cc/rules.h"

#include <algorithm>

namespace Tovani::Game::Agile::CC {

using engine::Color;

// The odd tile is always a little redder; its green differs less the larger the board.
Board BlockGenerator::GenerateBlock() {
    const int side = boardSize;
    boardSize = std::min(side + 1, largest);
    auto part = [](int steps) { return static_cast<float>(steps) / 255; };
    // From 30 to 219, so a shift of up to 29 either way stays within 0 to 255.
    int r = random.range(30, 220), g = random.range(30, 220), b = random.range(30, 220);
    int sign = random.range(0, 2) == 1 ? 1 : -1;
    // Whole division: 4 for a side of 2, 1 for 5 to 9, 0 for 10, which gives differences of 25 to
    // 29, 10 to 14 and 5 to 9.
    int ease = 9 / side;
    int difference = random.range(5 * ease + 5, 5 * ease + 10);
    int column = random.range(0, side), row = random.range(0, side);
    return {side, column * side + row, Color{part(r), part(g), part(b)},
            Color{part(r + 20), part(g + sign * difference), part(b)}};
}

bool GameController::OnClick(int cell) {
    if (cell != shown.odd) {
        Wrong();
        return false;
    }
    counting = true;
    GetScore();
    return true;
}

void GameController::GetScore() {
    ++hits;
    shown = blockGenerator.GenerateBlock();
}

void GameController::GameOver() {
    counting = false;
    ended = true;
}

bool GameController::pass(float seconds) {
    if (!counting) return false;
    // The end comes one call after the time is spent, so a hit in between still counts.
    if (timer > 0) {
        timer -= seconds;
        return false;
    }
    GameOver();
    return true;
}

}  // namespace Tovani::Game::Agile::CC
