#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/json.h"

namespace Tovani::Game {

/// The lines of a text asset, one level each; none when the asset is missing.
std::vector<std::string> levelLines(std::string_view resource);

/// A text asset that holds one level; null when it is missing or broken.
engine::Json levelJson(std::string_view resource);

}  // namespace Tovani::Game
