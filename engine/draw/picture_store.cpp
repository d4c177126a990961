#include "engine/draw/picture_store.h"

#include "engine/assets/assets.h"
#include "engine/draw/painter.h"

namespace engine {
namespace {

/// Half the size, each pixel the mean of four.
Bitmap halved(const Bitmap& from) {
    Bitmap to{std::max(1, from.w / 2), std::max(1, from.h / 2), {}};
    to.rgba.resize(size_t(to.w) * to.h * 4);
    for (int y = 0; y < to.h; ++y)
        for (int x = 0; x < to.w; ++x)
            for (int c = 0; c < 4; ++c) {
                auto at = [&](int dx, int dy) {
                    int sx = std::min(x * 2 + dx, from.w - 1), sy = std::min(y * 2 + dy, from.h - 1);
                    return int(from.rgba[(size_t(sy) * from.w + sx) * 4 + c]);
                };
                to.rgba[(size_t(y) * to.w + x) * 4 + c] = uint8_t((at(0, 0) + at(1, 0) + at(0, 1) + at(1, 1) + 2) / 4);
            }
    return to;
}

}  // namespace

PictureStore& PictureStore::shared() {
    static PictureStore store;
    return store;
}

void PictureStore::open(const std::string& path) {
    pack_ = PicturePack::open(path);
    opened_ = true;
    for (Entry& entry : entries_) {
        entry.levels = {};
        entry.broken = false;
        if (const PictureInfo* info = entry.name.empty() ? nullptr : pack_.find(entry.name))
            entry.size = {float(info->w), float(info->h)};
    }
}

uint32_t PictureStore::find(std::string_view name) {
    auto [known, isNew] = ids_.try_emplace(std::string(name), 0);
    if (!isNew) return known->second;
    if (!opened_) open((assetFolder() / "pictures.pack").string());
    if (const PictureInfo* info = pack_.find(name)) {
        known->second = uint32_t(entries_.size());
        entries_.push_back({std::string(name), {float(info->w), float(info->h)}, {}, false});
    }
    return known->second;
}

const AtlasSpot& PictureStore::load(Entry& entry, int level, Atlas& atlas) {
    AtlasSpot& spot = entry.levels[size_t(level)];
    if (entry.broken) return spot;
    int pixels = 512 >> level;
    Bitmap bitmap = pack_.load(entry.name, pixels);
    entry.broken = !bitmap;
    if (!bitmap) return spot;
    while (std::max(bitmap.w, bitmap.h) >= pixels * 2 && std::max(bitmap.w, bitmap.h) > 8) bitmap = halved(bitmap);
    return spot = atlas.add(bitmap.w, bitmap.h, bitmap.rgba.data());
}

Picture::Picture(std::string_view name) : id(PictureStore::shared().find(name)) {}
Vec2 Picture::size() const { return id ? PictureStore::shared().entry(id).size : Vec2{1, 1}; }
float Picture::aspect() const {
    Vec2 s = size();
    return s.x / s.y;
}

}  // namespace engine
