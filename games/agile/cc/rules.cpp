#include "games/agile/cc/rules.h"

#include <algorithm>

namespace Tovani::Game::Agile::CC {

using engine::Color;

// The odd tile is always a little redder; its green differs less the larger the board.
Board makeBoard(int side, engine::Random& random) {
    auto part = [](int steps) { return static_cast<float>(steps) / 255; };
    int r = random.range(30, 220), g = random.range(30, 220), b = random.range(30, 220);
    int sign = random.range(0, 2) == 1 ? 1 : -1;
    int ease = 9 / side;
    int difference = random.range(5 * ease + 5, 5 * ease + 10);
    int column = random.range(0, side), row = random.range(0, side);
    return {side, column * side + row, Color{part(r), part(g), part(b)},
            Color{part(r + 20), part(g + sign * difference), part(b)}};
}

bool Round::tap(int cell) {
    if (cell != shown.odd) {
        left -= penalty;
        return false;
    }
    counting = true;
    shown = makeBoard(std::min(shown.side + 1, lastSide), random);
    return true;
}

bool Round::pass(float seconds) {
    if (!counting) return false;
    if (left > 0) {
        left -= seconds;
        return false;
    }
    counting = false;
    return true;
}

}  // namespace Tovani::Game::Agile::CC
