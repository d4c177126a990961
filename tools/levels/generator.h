#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace levels {

/// A game defines this in its `generator/` folder, and `./levels CODE` calls it with the game's `assets/`.
/// It throws when it can't make them all.
void generate(const std::filesystem::path& assets);

void writeText(const std::filesystem::path& file, const std::string& text);
void writeLines(const std::filesystem::path& file, const std::vector<std::string>& lines);

}  // namespace levels
