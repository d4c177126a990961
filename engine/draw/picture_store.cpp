/*
 * Gives pictures numbers and brings their pixels into the atlas. A name is looked up in the
 * running game's pack first, then in the shared one, and the answer is kept on that folder's
 * shelf. The number is an index into `entries`, whose first element is a placeholder, so that 0
 * can mean none. Adding an entry may move the others: don't keep a reference from entry() across
 * find() or add().
 */
#include "engine/draw/picture_store.h"

#include "engine/assets/assets.h"
#include "engine/assets/decode_bitmap.h"
#include "engine/draw/painter.h"

namespace engine {
PictureStore& PictureStore::shared() {
    static PictureStore store;
    return store;
}

// The pack is opened on the first request for a folder; afterwards the shelf is returned as it is.
// An empty folder name gets a shelf without an opened pack.
PictureStore::Shelf& PictureStore::shelfIn(const std::string& folder) {
    auto [known, isNew] = shelves.try_emplace(folder);
    if (!isNew || folder.empty()) return known->second;
    const std::string file = folder + "/pictures.pack";
    // A game needs no pictures of its own.
    if (folder == assetFolder() || std::filesystem::exists(file)) known->second.pack = PicturePack::open(file);
    return known->second;
}

uint32_t PictureStore::find(std::string_view name) {
    Shelf& own = shelfIn(ownAssetFolder().native());
    // `own` stays valid although shelfIn() may add a shelf, since an unordered_map doesn't move
    // its elements.
    Shelf& shelf = own.pack.has(name) ? own : shelfIn(assetFolder().native());
    // Entered as 0 before the search, so a missing name is remembered too and the pack isn't
    // searched for it again.
    auto [known, isNew] = shelf.ids.try_emplace(std::string(name), 0);
    if (!isNew) return known->second;
    if (const PictureInfo* info = shelf.pack.find(name)) {
        known->second = uint32_t(entries.size());
        entries.push_back({.name = std::string(name), .size = {float(info->w), float(info->h)}, .pack = shelf.pack});
    }
    return known->second;
}

uint32_t PictureStore::add(Bitmap bitmap) {
    if (!bitmap) return 0;
    // Braces are evaluated from left to right, so the size is read before the bitmap is moved
    // away.
    entries.push_back({{}, {float(bitmap.w), float(bitmap.h)}, {}, false, std::move(bitmap)});
    return uint32_t(entries.size() - 1);
}

Bitmap PictureStore::read(const Entry& entry, int wantedPixels) const {
    return entry.own ? entry.own : entry.pack.load(entry.name, wantedPixels);
}

// Each call reads and packs anew unless the entry is broken; whether the level is there already is
// for the caller to check. One failed read marks the entry broken for all its levels.
const AtlasSpot& PictureStore::load(Entry& entry, int level, Atlas& atlas) {
    AtlasSpot& spot = entry.levels[size_t(level)];
    if (entry.broken) return spot;
    int pixels = 512 >> level;
    Bitmap bitmap = read(entry, pixels);
    entry.broken = !bitmap;
    if (!bitmap) return spot;
    while (std::max(bitmap.w, bitmap.h) >= pixels * 2 && std::max(bitmap.w, bitmap.h) > 8) bitmap = halved(bitmap);
    // What is packed may still be nearly twice the wanted size: at level 1, which wants 256, a
    // side of 500 isn't halved any more.
    return spot = atlas.add(bitmap.w, bitmap.h, bitmap.rgba.data());
}

Picture::Picture(std::string_view name) : id(PictureStore::shared().find(name)) {}
// No picture counts as a unit square, so aspect() gives 1 and doesn't divide by zero.
Vec2 Picture::size() const { return id ? PictureStore::shared().entry(id).size : Vec2{1, 1}; }
float Picture::aspect() const {
    Vec2 s = size();
    return s.x / s.y;
}

}  // namespace engine
