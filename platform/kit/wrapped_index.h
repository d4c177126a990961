#pragma once

namespace Tovani::Game {

/// 0 to `count` − 1, for negative values too: a side of a wheel, a colour of a ring.
constexpr int wrappedIndex(int value, int count) { return (value % count + count) % count; }

}  // namespace Tovani::Game
