#pragma once
#include "engine/core/color.h"
#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::CC {

/// Tiles of one colour, and one that is a little different. Cells count upwards, column by column.
struct Board {
    int side = 0;
    int odd = 0;
    engine::Color base, other;
    int cells() const { return side * side; }
    float scaleFactor() const { return 2.0f / static_cast<float>(side); }  ///< of a tile
};

/// Makes board after board, each one larger than the last.
struct BlockGenerator {
    static constexpr int BOARD_INIT_SIZE = 2, largest = 10;
    engine::Random& random;
    int boardSize = BOARD_INIT_SIZE;  ///< of the next one

    Board GenerateBlock();
};

/// One run: boards that grow with each hit, against a countdown that starts with the first.
class GameController {
public:
    static constexpr float initTimer = 30;

    explicit GameController(engine::Random& random) : blockGenerator{random} {}

    const Board& board() const { return shown; }
    float Timer() const { return timer; }
    bool playable() const { return counting; }
    bool gameOver() const { return ended; }
    int score() const { return hits; }
    bool OnClick(int cell);    ///< true: the odd one, and a new board lies there
    bool pass(float seconds);  ///< true: the countdown had run out

private:
    BlockGenerator blockGenerator;
    Board shown = blockGenerator.GenerateBlock();
    float timer = initTimer;
    bool counting = false, ended = false;
    int hits = 0;

    void GetScore();
    void GameOver();
    void Wrong() { timer -= 1; }
};

}  // namespace Tovani::Game::Agile::CC
