#pragma once
#include <vector>

#include "games/agile/jp/rules.h"
#include "tests/games/advance.h"

namespace Tovani::Game::Agile::JP {

inline CubeJump afterHold(CubeJump cube, int frames) {
    engine::Random random;
    cube.press();
    advanceFrames(cube, frames, random);
    cube.release();
    while (cube.jump && cube.lose == CubeJump::Loss::none) cube.advance(1.0f / 60, random);
    return cube;
}

/// Every hold, in frames, that brings a ready cube to the next block.
inline std::vector<int> goodHolds(const CubeJump& cube) {
    std::vector<int> holds;
    for (int frames = 15; frames < 70; ++frames)
        if (afterHold(cube, frames).count_blocks > cube.count_blocks) holds.push_back(frames);
    return holds;
}

}  // namespace Tovani::Game::Agile::JP
