/*
 * Describes a tower of blocks and one more that slides above it. The owner calls initialize, then
 * advance each frame and drop on a tap, while the camera follows by reading the game. The score is
 * the top block's floor, so the tower must never be empty; it starts with the base block.
 */
#pragma once
#include <optional>
#include <vector>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::TT {

constexpr float blockWidth = 2.4f, blockHeight = 0.5f, blockBaseHeight = 0.25f;
constexpr float blockSnapOffset = 0.1f, blockSpeedIncrement = 0.2f;

struct Block {
    float x = 0, width = blockWidth;  ///< x is its left edge
    int floor = 0;                    ///< 0: the base block

    float right() const { return x + width; }
    float middle() const { return x + width / 2; }
    // The middle of the block: floor 1 gives 0.5, so it spans 0.25 to 0.75 and rests on the base
    // block.
    float y() const { return blockBaseHeight + blockHeight * (static_cast<float>(floor) - 0.5f); }
};

struct BlockMovement {
    static constexpr float speedIncrement = 1, maxSpeed = 6, maxMovementLeft = -2;
    float speed = 2, maxMovementRight = 2, direction = 1;
    bool shouldIncreaseSpeed = false;

    void move(Block& block, float seconds);
};

/// The tower and the block that slides above it.
class GameManager {
public:
    struct Drop {
        bool hit = false, perfect = false;
        // A miss gives the whole sliding block, an imperfect hit the part cut off, and a perfect
        // hit nothing.
        std::optional<Block> brokenBlock = {};
    };

    std::vector<Block> tower{Block{}};
    Block activeBlock;
    BlockMovement movement;
    int perfectScore = 0;
    // Grows by 0.2 with each imperfect hit and is added to the starting speed of the blocks after
    // it.
    float imperfectBlockSpeed = 0;
    bool isGameOver = true;

    void initialize(engine::Random& random);
    void advance(float seconds);
    Drop drop(engine::Random& random);
    const Block& oldBlock() const { return tower.back(); }
    int score() const { return oldBlock().floor; }

private:
    void createNewBlock(engine::Random& random);
    bool checkForGameOver() const;
    bool snapToOldBlock();
    Block resizeActiveBlock();  ///< gives what was cut off
};

struct CameraManager {
    static constexpr float speed = 1, downSpeed = 2, movementYOffset = 2, initialPosition = 2.4f;
    float y = initialPosition;

    void advance(const GameManager& game, float seconds);
};

}  // namespace Tovani::Game::Agile::TT
