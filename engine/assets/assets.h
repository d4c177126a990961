#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The folder with `pictures.pack`, `sounds/` and `text/`: $APP_ASSETS, or `assets` beside the executable
// or beside a folder above it.
const std::filesystem::path& assetFolder();

// A text asset by resource name: "Data/level_1" finds assets/Data/Level_1.txt. Case and extension don't matter.
// None and one log line when there is no such asset.
std::optional<std::string> readTextAsset(std::string_view name);

// Text assets in a resource folder and the folders below it.
int countTextAssets(std::string_view folder);

}  // namespace engine
