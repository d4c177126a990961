/*
 * Gives access to pictures in one pack file that is mapped into memory. `open` maps the file and
 * checks its whole index once, so the later lookups and decoding can use entries without checking
 * them again. Names are found by binary search, which relies on the pack being sorted, and pixels
 * are decoded anew at each `load`.
 */
#include "engine/assets/picture_pack.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <webp/decode.h>

#include <algorithm>
#include <cstring>
#include <mutex>
#include <set>

#include "engine/assets/picture_format.h"
#include "engine/core/log.h"

namespace engine {

// Owns the mapping and releases it with its last owner. After `open` only `reportedMissing` still
// changes, and the mutex guards it.
struct PicturePack::Content {
    const uint8_t* data = nullptr;
    size_t size = 0;
    std::vector<PictureInfo> infos;  // in the order of the entries: sorted by name
    std::mutex mutex;
    std::set<std::string, std::less<>> reportedMissing;

    ~Content() {
        if (data) munmap(const_cast<uint8_t*>(data), size);
    }

    // Entries follow the header directly, 144 bytes each, so entry 2 starts at 8 + 288 = 296. The
    // index must be below the checked count.
    const pack::Entry& entry(size_t index) const {
        return reinterpret_cast<const pack::Entry*>(data + sizeof(pack::Header))[index];
    }

    // A file shorter than the header is refused, since `readIndex` copies the header
    // unconditionally. The mapping outlives the closed descriptor.
    bool map(const std::string& path) {
        int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
        if (file < 0) return false;
        struct stat status{};
        if (fstat(file, &status) == 0 && status.st_size >= off_t(sizeof(pack::Header))) {
            void* mapped = mmap(nullptr, size_t(status.st_size), PROT_READ, MAP_PRIVATE, file, 0);
            if (mapped != MAP_FAILED) {
                data = static_cast<const uint8_t*>(mapped);
                size = size_t(status.st_size);
            }
        }
        ::close(file);
        return data != nullptr;
    }

    bool readIndex() {
        pack::Header header;
        std::memcpy(&header, data, sizeof header);
        // Dividing instead of multiplying can't overflow: 1000 bytes leave room for (1000 - 8) /
        // 144 = 6 entries.
        if (header.magic != pack::magic || header.count > (size - sizeof header) / sizeof(pack::Entry)) return false;
        infos.reserve(header.count);
        for (size_t i = 0; i < header.count; ++i) {
            const pack::Entry& e = entry(i);
            if (e.levelCount < 1 || e.levelCount > pack::maxLevels) return false;
            for (uint32_t l = 0; l < e.levelCount; ++l) {
                const pack::Level& level = e.levels[l];
                // The offset is compared first, so that the subtraction can't wrap below zero.
                if (!level.width || !level.height || level.offset > size || level.bytes > size - level.offset)
                    return false;
            }
            // A name of the full 60 characters has no zero at its end, hence `strnlen`.
            infos.push_back(
                {std::string(e.name, strnlen(e.name, sizeof e.name)), e.levels[0].width, e.levels[0].height});
        }
        return true;
    }
};

// On failure `mapped` stays empty, and the pack then acts as one without pictures.
PicturePack PicturePack::open(const std::string& path) {
    PicturePack result;
    auto content = std::make_shared<Content>();
    if (!content->map(path)) logError("no picture pack at ", path);
    else if (!content->readIndex()) logError("damaged picture pack ", path);
    else result.mapped = std::move(content);
    return result;
}

// Logs nothing when the name is missing, unlike `find`.
bool PicturePack::has(std::string_view name) const {
    return mapped && std::ranges::binary_search(mapped->infos, name, {}, &PictureInfo::name);
}

// The result points into `infos` and is valid as long as the mapped content. Each missing name is
// logged once, however often it is asked for.
const PictureInfo* PicturePack::find(std::string_view name) const {
    if (!mapped) return nullptr;
    const auto& infos = mapped->infos;
    auto found = std::lower_bound(infos.begin(), infos.end(), name,
                                  [](const PictureInfo& info, std::string_view wanted) { return info.name < wanted; });
    if (found != infos.end() && found->name == name) return &*found;
    std::lock_guard lock(mapped->mutex);
    if (mapped->reportedMissing.emplace(name).second) logError("no picture \"", name, "\"");
    return nullptr;
}

Bitmap PicturePack::load(std::string_view name, int wantedPixels) const {
    const PictureInfo* info = find(name);
    if (!info) return {};
    // `infos` has the order of the entries, so the position in one is the index in the other.
    const pack::Entry& entry = mapped->entry(size_t(info - mapped->infos.data()));
    // Goes to the smallest level whose longer side still has `wantedPixels`. With levels of 512,
    // 256 and 128, a wish for 200 takes 256, and one for 600 takes 512, the largest there is.
    uint32_t chosen = 0;
    while (chosen + 1 < entry.levelCount &&
           std::max(entry.levels[chosen + 1].width, entry.levels[chosen + 1].height) >= wantedPixels)
        ++chosen;

    const pack::Level& level = entry.levels[chosen];
    Bitmap bitmap{level.width, level.height, std::vector<uint8_t>(size_t(level.width) * level.height * 4)};
    WebPDecoderConfig config;
    const bool known = WebPInitDecoderConfig(&config);
    config.output.colorspace = MODE_rgbA;  // premultiplied
    config.output.is_external_memory = true;
    // The decoder writes straight into the bitmap. It is told the row length and total size, so a
    // picture that needs more room than its entry says fails to decode. As the memory is ours,
    // there is no decoder buffer to free.
    config.output.u.RGBA = {bitmap.rgba.data(), bitmap.w * 4, bitmap.rgba.size()};
    if (known && WebPDecode(mapped->data + level.offset, level.bytes, &config) == VP8_STATUS_OK) return bitmap;
    logError("damaged picture \"", info->name, "\"");
    return {};
}

// In the order of the pack; empty when none is open.
std::vector<std::string> PicturePack::names() const {
    std::vector<std::string> result;
    if (mapped)
        for (const PictureInfo& info : mapped->infos) result.push_back(info.name);
    return result;
}

}  // namespace engine
