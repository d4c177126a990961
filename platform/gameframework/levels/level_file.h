#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Tovani::Game {

/// The lines of a text asset, one level each; none when the asset is missing.
std::vector<std::string> levelLines(std::string_view resource);

}  // namespace Tovani::Game
