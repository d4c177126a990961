#pragma once
#include <numeric>
#include <span>

#include "engine/core/random.h"

namespace Tovani::Game {

/// An index, as often as its weight says.
inline int chooseRandomWithProbs(engine::Random& random, std::span<const float> weights) {
    double left = random.unit() * std::accumulate(weights.begin(), weights.end(), 0.0);
    int index = 0;
    while (index + 1 < std::ssize(weights) && (left -= weights[index]) >= 0) ++index;
    return index;
}

}  // namespace Tovani::Game
