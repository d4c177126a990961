#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Files in the app's data folder, by plain names such as "gun.data". Without a folder (tests, ./shot) they are kept in
// memory, like the settings.
namespace engine::files {

void useFolder(const std::filesystem::path& folder);  // made for this user's eyes only; empty: none, and no files
std::filesystem::path folder();  // for what must be a real file; without one, a temporary folder of this process

// The ending of a file that isn't whole yet. The app's next start clears such files away.
inline constexpr const char* unfinished = ".part";

// Each owner has files of his own; null, or an empty name: nobody's.
extern std::string (*owner)();

std::optional<std::string> read(std::string_view name);
// Whole or not at all, whenever the process dies; false leaves the old content. It waits for the disk.
bool write(std::string_view name, std::string_view content);
void remove(std::string_view name);

}  // namespace engine::files
