#pragma once
#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::JP {

using engine::Vec2;

constexpr float standHeight = 0.825f;  ///< from a block's middle to that of the cube on it
constexpr float blockHalfHeight = 0.325f;
constexpr Vec2 currentSpot{-1.64f, 1.9f};

struct Block {
    Vec2 at = currentSpot;
    float width = 1.5f;
    int color = 0;
    bool diamond = false;
};
constexpr int blockColors = 6;

float jumpForce(float held);
float RandScale(engine::Random& random);

/// The three blocks in sight. The course moves, the camera does not.
struct SpawnBlocks {
    static constexpr float speed = 7;
    Block oldBlock{{-5, 5}}, nowBlock, blockInst{{5, -6}};
    Vec2 blockPos = blockInst.at;
    bool hasOld = false, hasNext = false;

    void spawn(int count_blocks, engine::Random& random);
    void glide(float seconds);
    bool onPlace() const { return hasNext && blockInst.at == blockPos && nowBlock.at == currentSpot; }
};

/// The scenery goes one step on for each landing.
struct MoveCubes {
    Vec2 at, target;
};

/// The cube and its run.
class CubeJump {
public:
    static constexpr float scratch_speed = 0.5f;
    static constexpr float spawnsAt = 1.5f, readyAt = 2;  ///< seconds into the opening
    enum class Loss { none, stayed, tooShort, tooFar };
    struct Events {
        bool touched = false, bumped = false, diamond = false, landed = false;
    };

    SpawnBlocks blocks;
    MoveCubes drift;
    Vec2 at = currentSpot + Vec2{0, standHeight}, velocity;
    float scaleY = 1, tumble = 0;
    float opening = -1;  ///< seconds since the first press
    int count_blocks = 0;
    bool animate = false, jump = false, hard = false;
    Loss lose = Loss::none;

    bool nextBlock() const { return opening >= readyAt && !jump && lose == Loss::none && blocks.onPlace(); }
    bool press();
    bool release();
    Events advance(float seconds, engine::Random& random);

private:
    float held = 0, sinceRelease = 0, yPosCube = 0;
    bool onNext = false;

    void fly(float seconds, Events& events);
    void checkCubePos(engine::Random& random, Events& events);
};

/// Whether the view is the hard one after this many landings.
bool Harder(bool hard, int count_blocks);

}  // namespace Tovani::Game::Agile::JP
