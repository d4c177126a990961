#pragma once
#include "engine/core/math.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Miner {

/// The numbers stand in saved games.
enum class BlockType {
    empty = -1,
    blockBlue = 0,
    blockGreen = 1,
    blockRed = 3,
    blockYellow = 4,
    blockBronze = 6,
    blockGround = 7,
    diamondBlue = 100,
    diamondGreen,
    diamondPurple,
    diamondRed,
    diamondYellow,
    diamondBlack,  ///< the lucky gem
    diamondBronze,
    diamondGray,
    crystalEnergyBlue = 200,
    crystalEnergyRed = 203,
    bagPlus = 301,  ///< only the shop knows it
};
using MinerPropsType = BlockType;  ///< a prop has the number of the pick-up that gives it

/// Rock holds on to its own kind and bears the digger; the rest are pick-ups.
constexpr bool isBlock(BlockType type) { return type >= BlockType::blockBlue && type <= BlockType::blockGround; }

struct Block {
    static constexpr int bronzeHealth = 5, tremblingFrames = 60;
    static constexpr float half = 0.3125f;  ///< of its box: a little less than a cell, so that neighbours never touch
    enum class Fossil : uint8_t { none, lock, key };

    BlockType blockType = BlockType::empty;  ///< empty: retired, and free for the next row
    int X = 0, Y = 0;                        ///< its cell; while it falls, the one it is bound for
    engine::Vec2 position;
    float MovingPosition = 0;  ///< the height of that cell
    int Health = 1;
    int updateCount = 0;  ///< frames since its fall was booked
    int smashIn = 0;      ///< frames until a colour smash takes it
    bool falling = false;
    bool queued = false;  ///< off the grid, and still there until its turn to crumble
    Fossil fossil = Fossil::none;

    bool exists() const { return blockType != BlockType::empty; }
    float wayLeft() const { return position.y - MovingPosition; }
    bool isThrough() const { return wayLeft() > 0.512f; }
    bool trembles() const { return smashIn > 0 || (falling && updateCount < tremblingFrames); }
    bool touches(engine::Rect area) const { return exists() && area.grown(half).contains(position); }
};

}  // namespace Tovani::Game::Miner
