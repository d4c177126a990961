/*
 * Stores answer bodies in one folder and keeps their total size within bounds. open() has to come
 * first, since the file names are built on its folder; it also measures what is there. write()
 * adds to that sum and has tidy() sort out the folder when it passes the limit.
 */
#include "engine/net/http_cache.h"

#include <algorithm>
#include <chrono>
#include <fstream>
#include <sstream>
#include <vector>

#include "engine/data/files.h"
#include "engine/data/hash.h"

namespace engine {

namespace {

using FileClock = std::filesystem::file_time_type::clock;

constexpr std::chrono::hours month(30 * 24);

}  // namespace

void HttpCache::open(const std::filesystem::path& folder) {
    if (folder == opened) return;
    opened = folder;
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    tidy();
}

// What is old goes, and the oldest of the rest where it is too much.
void HttpCache::tidy() {
    struct File {
        FileClock::time_point written;
        std::uintmax_t size;
        std::filesystem::path path;
    };
    std::error_code ignored;
    std::vector<File> files;
    for (const auto& entry : std::filesystem::directory_iterator(opened, ignored))
        if (entry.is_regular_file(ignored))
            files.push_back({entry.last_write_time(ignored), entry.file_size(ignored), entry.path()});
    // Newest first, so that the room goes to the youngest files.
    std::ranges::sort(files, std::greater(), &File::written);
    size = 0;
    for (const File& file : files) {
        // Clears down to three quarters, 39,321,600 of 52,428,800 bytes, so that the next write
        // does not need to tidy again.
        const bool kept = FileClock::now() - file.written <= month && size + file.size <= most / 4 * 3;
        if (kept) size += file.size;
        else std::filesystem::remove(file.path, ignored);
    }
}

std::filesystem::path HttpCache::fileOf(const std::string& url) const { return opened / md5(url); }

bool HttpCache::isFresh(const std::string& url) const {
    std::error_code missing;
    const auto written = std::filesystem::last_write_time(fileOf(url), missing);
    return !missing && FileClock::now() - written < std::chrono::hours(1);
}

std::optional<std::string> HttpCache::read(const std::string& url) const {
    std::ifstream file(fileOf(url), std::ios::binary);
    std::ostringstream body;
    body << file.rdbuf();
    // A missing file gives nothing, while an empty one gives an empty body.
    if (!file) return {};
    return std::move(body).str();
}

void HttpCache::write(const std::string& url, const std::string& body) {
    // Written under another name and then renamed, so that a write broken off halfway leaves no
    // partial body under the real name.
    const std::filesystem::path part = fileOf(url) += files::unfinished;
    std::ofstream file(part, std::ios::binary);
    file << body;
    file.close();
    std::error_code ignored;
    // Asked after closing, because a full disk may show only when the last bytes are flushed.
    if (file) {
        std::filesystem::rename(part, fileOf(url), ignored);
        if ((size += body.size()) > most) tidy();
    } else {
        std::filesystem::remove(part, ignored);
    }
}

}  // namespace engine
