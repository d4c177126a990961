#include "engine/data/files.h"

#include <cstdio>
#include <cstring>
#include <fstream>
#include <map>

#include <unistd.h>

#include "engine/core/log.h"
#include "engine/data/encoding.h"

namespace engine::files {

namespace {

std::filesystem::path dataFolder;
std::map<std::string, std::string> inMemory;

// The way from the data folder to the file. A slash in front of the name is the folder itself; nothing leads out of it.
// Empty for what is no name.
std::string plain(std::string_view name) {
    if (name.starts_with('/')) name.remove_prefix(1);
    if (!name.empty() && name[0] != '.' && name.find_first_of(std::string_view("/\0", 2)) == name.npos) {
        const std::string whose = owner ? owner() : "";
        return whose.empty() ? std::string(name) : concat("@", percentEscaped(whose), "/", name);
    }
    logError("\"", name, "\" is no name for a file in the data folder");
    return {};
}

bool replace(const std::filesystem::path& file, std::string_view content) {
    std::error_code ignored;
    std::filesystem::create_directory(file.parent_path(), ignored);
    std::string part = file.string() + ".XXXXXX" + unfinished;
    const int descriptor = ::mkstemps(part.data(), int(std::strlen(unfinished)));
    if (descriptor < 0) return false;
    bool good = ::write(descriptor, content.data(), content.size()) == std::ssize(content) && ::fsync(descriptor) == 0;
    good = ::close(descriptor) == 0 && good && std::rename(part.c_str(), file.c_str()) == 0;
    if (!good) std::remove(part.c_str());
    return good;
}

// What was being written, or was coming, when the app was killed.
void removeUnfinished() {
    std::vector<std::filesystem::path> left;
    std::error_code fault;
    for (std::filesystem::recursive_directory_iterator at(dataFolder, fault), end; !fault && at != end;
         at.increment(fault))
        if (at->path().extension() == unfinished) left.push_back(at->path());
    for (const auto& file : left) std::filesystem::remove(file, fault);
}

}  // namespace

std::string (*owner)() = nullptr;

void useFolder(const std::filesystem::path& folder) {
    dataFolder = folder;
    inMemory.clear();
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored);
    if (!folder.empty()) removeUnfinished();
}

std::filesystem::path folder() {
    if (!dataFolder.empty()) return dataFolder;
    static struct Temporary {
        std::string path = (std::filesystem::temp_directory_path() / "orchard-XXXXXX").string();
        bool made = ::mkdtemp(path.data()) != nullptr;
        ~Temporary() {
            std::error_code ignored;
            if (made) std::filesystem::remove_all(path, ignored);
        }
    } temporary;
    return temporary.path;
}

std::optional<std::string> read(std::string_view name) {
    const std::string own = plain(name);
    if (own.empty()) return {};
    if (dataFolder.empty()) return inMemory.contains(own) ? std::optional(inMemory[own]) : std::nullopt;
    std::ifstream file(dataFolder / own, std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

bool write(std::string_view name, std::string_view content) {
    const std::string own = plain(name);
    if (own.empty()) return false;
    if (dataFolder.empty()) return inMemory[own] = content, true;
    const bool written = replace(dataFolder / own, content);
    if (!written) logError("the file ", own, " could not be written");
    return written;
}

void remove(std::string_view name) {
    const std::string own = plain(name);
    inMemory.erase(own);
    if (!own.empty() && !dataFolder.empty()) std::remove((dataFolder / own).c_str());
}

}  // namespace engine::files
