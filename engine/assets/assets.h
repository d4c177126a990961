#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The folder with `pictures.pack`, `sounds/` and `text/`: $APP_ASSETS, or `assets` beside the executable
// or beside a folder above it.
const std::filesystem::path& assetFolder();

// From now on pictures, sounds, music and texts are looked for among this game's own first, then among the shared.
// Takes the game's code; empty: only the shared. Entering a scene calls it.
void useAssetsOf(std::string_view game);
// Of that game, in the order of `assetFolder()`; empty when there is none.
const std::filesystem::path& ownAssetFolder();
// "sounds/pop.wav": the game's file if it has one, else the shared; empty when there is neither.
std::filesystem::path findAsset(std::string_view file);

// A text asset by resource name: "Data/level_1" finds assets/Data/Level_1.txt. Case and extension don't matter.
// None and one log line when there is no such asset.
std::optional<std::string> readTextAsset(std::string_view name);

// Text assets in a resource folder and the folders below it: the game's if it has any there, else the shared.
int countTextAssets(std::string_view folder);

}  // namespace engine
