#pragma once
#include "engine/core/random.h"
#include "games/brain/ls/level.h"

namespace Tovani::Game::Brain::LS {

enum class GameState { PLAYING, WIN, PAUSING };

struct LoopBlock {
    static constexpr float turnSeconds = 0.2f;

    LoopBlockType type = Noone;
    int angle = 0;  ///< at which it stands, or its turn will end
    float turnLeft = 0;
    bool isHint = false;

    Openings openings() const { return turnLeft > 0 && type != Point_4 ? 0 : openingsOf(type, angle); }
    float shownAngle() const { return static_cast<float>(angle) - 90 * turnLeft / turnSeconds; }
};

/// One level: blocks turn until all stand at the angles of its solution.
class LoopGameplayControl {
public:
    static constexpr int hintStep = 3;

    LoopGameplayControl(RudirDataModule level, engine::Random& random);

    void StartNewGame(engine::Random& random);
    bool press(Index cell);       ///< true: a turn begins
    bool advance(float seconds);  ///< true: a turn has ended
    bool hasHintLeft() const;     ///< the next hint would show another block
    std::vector<Index> Hint();    ///< gives the blocks that it adds

    bool isRight(Index cell) const;
    bool meets(Index cell, int side) const;  ///< the neighbour there opens towards it
    /// The blocks of all figures that have no open end.
    std::vector<Index> closedBlocks() const;

    RudirDataModule currentLevelData;
    CellGrid<LoopBlock> listBlocks;
    GameState gameState = GameState::PLAYING;
    bool isLevelEditor = false;  ///< there is no winning then

private:
    void CheckWin();
    int blocksOfNextHint() const;

    std::vector<Index> listHints;
    int hintCount = 0;
};

/// Half the height of the screen, in cells.
constexpr int CalcCamera(int col, int row, int screenWidth, int screenHeight) {
    return col < row ? row : col * screenHeight / (2 * screenWidth) + 1;
}

}  // namespace Tovani::Game::Brain::LS
