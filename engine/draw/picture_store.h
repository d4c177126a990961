#pragma once
#include <array>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/assets/picture_pack.h"
#include "engine/core/math.h"
#include "engine/draw/atlas.h"

namespace engine {

/// The pictures in use, each known by a number. Levels are read and packed when first drawn at their size.
class PictureStore {
public:
    static PictureStore& shared();

    uint32_t find(std::string_view name);  ///< the running game's, else the shared; 0: none
    uint32_t add(Bitmap bitmap);           ///< one that isn't in the pack; 0 when it's empty

    static constexpr int levelCount = 7;  // 512, 256 ... 8 pixels on the longer side
    struct Entry {
        std::string name;
        Vec2 size;
        std::array<AtlasSpot, levelCount> levels;
        bool broken = false;
        Bitmap own;  ///< in place of the pack's
        PicturePack pack;
    };
    Entry& entry(uint32_t id) { return entries[id]; }
    /// Reads the level from the pack into the atlas.
    const AtlasSpot& load(Entry& entry, int level, Atlas& atlas);
    Bitmap read(const Entry& entry, int wantedPixels) const;

private:
    struct Shelf {
        PicturePack pack;
        std::unordered_map<std::string, uint32_t> ids;
    };
    Shelf& shelfIn(const std::string& folder);

    std::unordered_map<std::string, Shelf> shelves;  // by assets folder
    std::vector<Entry> entries{1};
};

}  // namespace engine
