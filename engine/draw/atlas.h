#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/draw/soft_corners.h"

namespace engine {

/// Where a small picture lies in an atlas page. Texture coordinates run over 0 to 65535, v from the top.
struct AtlasSpot {
    int page = -1;
    uint32_t stamp = 0;  ///< matches the page's as long as the spot is good
    uint16_t u0 = 0, v0 = 0, u1 = 0, v1 = 0;
};

/// Glyphs, pictures and soft shapes share a few textures, packed as they are first used.
/// When all are full, the one longest unused is cleared.
class Atlas {
public:
    static constexpr int side =
        1032 + softCorners::height;  ///< room for four of the largest pictures, with their borders
    static constexpr int mostPages = 24;

    /// Called before a page is cleared that this frame still draws from.
    std::function<void()> onReuse;

    void beginFrame() { ++frame; }
    void forget() { pages.clear(); }  ///< the graphics context that held them is gone
    void keepSpare();                 ///< an empty page: making one takes a good part of a frame's time
    /// Premultiplied RGBA of `width` x `height`; `width` up to side - 2.
    AtlasSpot add(int width, int height, const uint8_t* rgba);
    /// False when the spot's page has been cleared since; else counts as a use.
    bool use(const AtlasSpot& spot) {
        if (spot.page < 0 || spot.page >= pageCount() || pages[spot.page].stamp != spot.stamp) return false;
        pages[spot.page].lastUse = frame;
        return true;
    }
    uint32_t texture(int page) const { return pages[page].texture; }
    /// A white point of each page, so that plain shapes can be drawn from any.
    static constexpr uint16_t white = 2 * 65536 / side;
    static constexpr uint16_t halfTexel = 65536 / side / 2 + 1;
    /// So many texels in texture coordinates.
    static constexpr float along(float texels) { return texels * 65535 / side; }
    int pageCount() const { return int(pages.size()); }

private:
    struct Shelf {
        int y, height, x;
    };
    struct Page {
        uint32_t texture = 0, stamp = 0;
        uint64_t lastUse = 0;
        int top = 0;
        std::vector<Shelf> shelves;
    };
    bool place(Page& page, int width, int height, int& x, int& y);
    void clear(Page& page);
    std::vector<Page>::iterator emptyPage();

    std::vector<Page> pages;
    static inline uint32_t stamps = 0;  // of all atlases: a picture keeps its spots when another one comes
    uint64_t frame = 0;
};

}  // namespace engine
