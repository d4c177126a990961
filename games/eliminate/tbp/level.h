#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Tovani::Game::Eliminate::TBP {

inline constexpr int levelCount = 60;

/// A challenge: clear the block before the time is up.
struct Level {
    std::vector<std::string> bricks;  ///< ten columns a row, from the top row; 'x' filled
    int time = 0;                     ///< seconds
    int difficulty = 1;

    static std::optional<Level> parse(std::string_view text);
    static Level readLevelData(int number);  ///< the first level in place of a missing one
};

}  // namespace Tovani::Game::Eliminate::TBP
