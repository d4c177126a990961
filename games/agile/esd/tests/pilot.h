#pragma once
#include "games/agile/esd/rules.h"

namespace Tovani::Game::Agile::ESD {

/// The rule of thumb: when the ball lands within so many frames, its cloud should lean towards the next one.
inline bool shouldTap(Descent run, int frames) {
    if (run.rotationDirection == 0) return true;
    while (!run.advance().contact)
        if (--frames <= 0) return false;
    const auto cloud = std::ranges::find(run.clouds, run.time, &ESDCloudController::contactTime);
    return run.rotationDirection != (cloud->sign ? cloud->sign : -std::next(cloud)->sign);
}

}  // namespace Tovani::Game::Agile::ESD
