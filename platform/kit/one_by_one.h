#pragma once
#include <functional>

#include "engine/scene/routine.h"

namespace Tovani::Game {

/// Calls `make` with 0, 1, 2 … `count` − 1, the first at once: a stream of things, a grid that fills cell by cell.
inline engine::Routine oneByOne(int count, float gapTime, std::function<void(int)> make) {
    for (int i = 0; i < count; ++i) {
        make(i);
        co_await engine::seconds(gapTime);
    }
}

}  // namespace Tovani::Game
