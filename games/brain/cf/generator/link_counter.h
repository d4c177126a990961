#pragma once
#include <vector>

namespace levels {

/// In how many ways all pairs of equal dots can be joined at once by paths that don't meet, cells may stay empty.
/// `dots`: colour per cell (1 to 12, each twice) or 0.
double countLinkings(int size, const std::vector<int>& dots);

}  // namespace levels
