#pragma once
#include "engine/core/time.h"

namespace Tovani {

/// The account is read once a second, not every frame.
inline bool isDue(double& readAt) {
    if (readAt >= 0 && engine::Time::real < readAt + 1) return false;
    readAt = engine::Time::real;
    return true;
}

}  // namespace Tovani
