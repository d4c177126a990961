#include "engine/assets/assets.h"

#include <cstdlib>
#include <fstream>
#include <iterator>
#include <map>

#include "engine/core/log.h"

namespace engine {
namespace fs = std::filesystem;
namespace {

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

std::string lowerCase(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return result;
}

// Files by lower-case path inside the text folder, extension included.
const std::map<std::string, fs::path>& textAssets() {
    static const auto all = [] {
        std::map<std::string, fs::path> files;
        const fs::path root = assetFolder() / "text";
        std::error_code error;
        for (fs::recursive_directory_iterator file(root, error), end; !error && file != end; file.increment(error))
            if (file->is_regular_file())
                files.emplace(lowerCase(file->path().lexically_relative(root).string()), file->path());
        return files;
    }();
    return all;
}

}  // namespace

const fs::path& assetFolder() {
    static const fs::path folder = findAssetFolder();
    return folder;
}

std::optional<std::string> readTextAsset(std::string_view name) {
    const std::string wanted = lowerCase(name);
    const auto& files = textAssets();
    auto found = files.find(wanted);
    if (found == files.end()) {
        found = files.lower_bound(wanted + ".");
        if (found == files.end() || found->first.compare(0, wanted.size() + 1, wanted + ".") != 0 ||
            found->first.find('/', wanted.size()) != std::string::npos) {
            logError("no text asset \"", name, "\"");
            return std::nullopt;
        }
    }
    std::ifstream file(found->second, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

int countTextAssets(std::string_view folder) {
    std::string prefix = lowerCase(folder);
    if (!prefix.empty() && prefix.back() != '/') prefix += '/';
    int count = 0;
    const auto& files = textAssets();
    for (auto file = files.lower_bound(prefix);
         file != files.end() && file->first.compare(0, prefix.size(), prefix) == 0; ++file)
        ++count;
    return count;
}

}  // namespace engine
