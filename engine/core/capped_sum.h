#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace engine {

// Or the nearest int, where stored numbers may be anything.
constexpr int cappedSum(std::int64_t a, std::int64_t b) {
    using Range = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(a + b, Range::min(), Range::max()));
}

}  // namespace engine
