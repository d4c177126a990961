#pragma once
#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::CC {

/// Tiles of one colour, and one that is a little different. Cells count upwards, column by column.
struct Board {
    int side = 0;
    int odd = 0;
    engine::Color base, other;
    int cells() const { return side * side; }
};

Board makeBoard(int side, engine::Random& random);

/// One run: boards that grow with each hit, against a countdown that starts with the first.
class Round {
public:
    static constexpr int firstSide = 2, lastSide = 10;
    static constexpr float initTimer = 30, penalty = 1;

    explicit Round(engine::Random& random) : random(random), shown(makeBoard(firstSide, random)) {}

    const Board& board() const { return shown; }
    float timer() const { return left; }
    bool playable() const { return counting; }
    bool tap(int cell);        ///< true: the odd one, and a new board lies there
    bool pass(float seconds);  ///< true: the countdown had run out

private:
    engine::Random& random;
    Board shown;
    float left = initTimer;
    bool counting = false;
};

}  // namespace Tovani::Game::Agile::CC
