#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Premultiplied RGBA, rows from the top. Empty when there is no such picture.
struct Bitmap {
    int w = 0;
    int h = 0;
    std::vector<uint8_t> rgba;

    explicit operator bool() const { return w > 0; }
};

struct PictureInfo {
    std::string name;
    int w = 0;  // size of the largest level
    int h = 0;
};

// The baked pictures: friends and goods by their names ("fox"), interface icons as "ui/pause",
// own art as "chest" or "fruit-melon". Opening maps the file; pictures are decoded on demand, on any thread.
class PicturePack {
public:
    PicturePack() = default;
    // A missing or damaged file gives one log line and a pack without pictures.
    static PicturePack open(const std::string& path);

    bool has(std::string_view name) const;
    // None (and one log line for each name) when the picture does not exist. The pointer lives as long as the pack.
    const PictureInfo* find(std::string_view name) const;
    // The smallest level whose longest side has at least `wantedPixels`, else the largest.
    Bitmap load(std::string_view name, int wantedPixels) const;
    std::vector<std::string> names() const;

private:
    struct Content;
    std::shared_ptr<Content> mapped;
};

}  // namespace engine
