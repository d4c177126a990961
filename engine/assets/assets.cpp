/*
 * Finds asset files in two places, the current game's own folder first and then the shared one.
 * The shared folder is determined once per process, while `useAssetsOf` switches the game's folder
 * for the lookups that follow. Text assets go through a listing of lower-case paths, made at the
 * first request for a folder and kept, so files added later aren't seen.
 */
#include "engine/assets/assets.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <map>

#include "engine/core/log.h"
#include "engine/data/lower_case.h"

namespace engine {
namespace fs = std::filesystem;
namespace {

// $APP_ASSETS is taken unchecked. Otherwise the search climbs from the program's folder: for
// /a/bin/app it tries /a/bin/assets, /a/assets and /assets. The root is its own parent, which ends
// the loop.
fs::path findAssetFolder() {
    if (const char* folder = std::getenv("APP_ASSETS")) return folder;
    std::error_code error;
    const fs::path program = fs::read_symlink("/proc/self/exe", error);
    for (fs::path folder = program.parent_path();; folder = folder.parent_path()) {
        if (fs::is_directory(folder / "assets", error)) return folder / "assets";
        if (folder == folder.parent_path()) break;
    }
    logError("no assets folder beside the program");
    return "assets";
}

fs::path& ownFolder() {
    static fs::path folder;
    return folder;
}

// Files by lower-case path inside the text folder, extension included.
using TextAssets = std::map<std::string, fs::path>;

const TextAssets& textAssets(const fs::path& folder) {
    static std::map<fs::path, TextAssets> listed;
    auto [known, isNew] = listed.try_emplace(folder);
    // An empty folder means no game is set; going on would list "text" in the working directory.
    if (!isNew || folder.empty()) return known->second;
    const fs::path root = folder / "text";
    std::error_code error;
    for (fs::recursive_directory_iterator file(root, error), end; !error && file != end; file.increment(error))
        if (file->is_regular_file())
            known->second.emplace(lowerCase(file->path().lexically_relative(root).string()), file->path());
    return known->second;
}

// Tries the full name, then the first path that continues it with a dot: "data/level_1" finds
// "data/level_1.txt". A slash after the name means the dot belongs to a folder, as in
// "data/level_1.old/x.txt", which doesn't fit.
const fs::path* findTextFile(const TextAssets& files, const std::string& name) {
    if (auto exact = files.find(name); exact != files.end()) return &exact->second;
    auto found = files.lower_bound(name + ".");
    const bool fits = found != files.end() && found->first.starts_with(name + ".") &&
                      found->first.find('/', name.size()) == std::string::npos;
    return fits ? &found->second : nullptr;
}

}  // namespace

const fs::path& assetFolder() {
    static const fs::path folder = findAssetFolder();
    return folder;
}

void useAssetsOf(std::string_view game) {
    ownFolder() = game.empty() ? fs::path() : assetFolder() / "games" / lowerCase(game);
}

const fs::path& ownAssetFolder() { return ownFolder(); }

// The case of `file` must match here, unlike for texts.
fs::path findAsset(std::string_view file) {
    std::error_code error;
    for (const fs::path& folder : {ownFolder(), assetFolder()})
        if (!folder.empty() && fs::exists(folder / file, error)) return folder / file;
    return {};
}

std::optional<std::string> readTextAsset(std::string_view name) {
    for (const fs::path& folder : {ownFolder(), assetFolder()})
        if (const fs::path* found = findTextFile(textAssets(folder), lowerCase(name))) {
            std::ifstream file(*found, std::ios::binary);
            return std::string(std::istreambuf_iterator<char>(file), {});
        }
    logError("no text asset \"", name, "\"");
    return std::nullopt;
}

int countTextAssets(std::string_view folder) {
    std::string prefix = lowerCase(folder);
    // The slash keeps "data/level" from counting "data/levels/1.txt". An empty name stays empty
    // and counts everything.
    if (!prefix.empty() && prefix.back() != '/') prefix += '/';
    const auto countIn = [&](const fs::path& assets) {
        return int(
            std::ranges::count_if(textAssets(assets), [&](auto& file) { return file.first.starts_with(prefix); }));
    };
    // The two counts aren't added: 3 of its own and 10 shared give 3.
    const int own = countIn(ownFolder());
    return own ? own : countIn(assetFolder());
}

}  // namespace engine
