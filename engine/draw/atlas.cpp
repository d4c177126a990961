/*
 * Packs small pictures into shared square textures, each split into shelves that fill from left to
 * right. add() tries the pages in order and falls back on emptyPage(), which makes a page or
 * clears the one longest unused. Clearing gives a page a new stamp, and that is how use() knows
 * older spots are gone.
 */
#include "engine/draw/atlas.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstring>

namespace engine {
namespace {

void upload(uint32_t texture, int x, int y, int width, int height, const uint8_t* rgba) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
}

}  // namespace

// Takes the lowest shelf that is high enough but wastes little: a height of 20 accepts shelves of
// 20 to 27. Failing that it opens a new shelf below the others, or gives false when the page has
// no height left.
bool Atlas::place(Page& page, int width, int height, int& x, int& y) {
    Shelf* best = nullptr;
    for (Shelf& shelf : page.shelves)
        if (shelf.height >= height && shelf.height <= height + height / 4 + 2 && shelf.x + width <= side &&
            (!best || shelf.height < best->height))
            best = &shelf;
    if (!best) {
        if (page.top + height > side) return false;
        page.shelves.push_back({page.top, height, 0});
        page.top += height;
        best = &page.shelves.back();
    }
    x = best->x, y = best->y;
    best->x += width;
    return true;
}

void Atlas::clear(Page& page) {
    // The texture is made once and outlives later clears; only its bookkeeping starts anew.
    if (!page.texture) {
        glGenTextures(1, &page.texture);
        glBindTexture(GL_TEXTURE_2D, page.texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, side, side);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    page.stamp = ++stamps;
    page.lastUse = frame;
    page.top = softCorners::height;
    // The soft corners lie at the same place in every page, and the rest of their shelf is free
    // for pictures.
    page.shelves = {{0, softCorners::height, softCorners::width}};
    upload(page.texture, 0, 0, softCorners::width, softCorners::height, softCorners::pixels().data());
}

std::vector<Atlas::Page>::iterator Atlas::emptyPage() {
    // With no pages yet this is the end, which the first branch below catches.
    auto oldest = std::ranges::min_element(pages, {}, &Page::lastUse);
    // A page unused for a while is taken again before more memory is.
    if (int(pages.size()) < mostPages && (oldest == pages.end() || oldest->lastUse + 120 > frame)) {
        pages.emplace_back();
        oldest = pages.end() - 1;
    } else if (oldest->lastUse == frame && onReuse) {
        onReuse();
    }
    clear(*oldest);
    return oldest;
}

void Atlas::keepSpare() {
    // A top still at the corners' height means that no further shelf was opened.
    if (std::ranges::none_of(pages, [](const Page& page) { return page.top == softCorners::height; })) emptyPage();
}

AtlasSpot Atlas::add(int width, int height, const uint8_t* rgba) {
    int w = width + 2, h = height + 2, x = 0, y = 0;
    auto fits = [&](Page& page) { return place(page, w, h, x, y); };
    auto target = std::ranges::find_if(pages, fits);
    if (target == pages.end()) {
        target = emptyPage();
        // Too big even for a fresh page: the spot keeps page -1, which use() refuses.
        if (!fits(*target)) return {};
    }
    // One transparent pixel all round keeps neighbours apart.
    static std::vector<uint8_t> framed;
    framed.assign(size_t(w) * h * 4, 0);
    // Rows move one pixel right and down: at width 10, w is 12 and the first row starts at byte
    // 52.
    for (int row = 0; row < height; ++row)
        std::memcpy(&framed[(size_t(row + 1) * w + 1) * 4], rgba + size_t(row) * width * 4, size_t(width) * 4);
    upload(target->texture, x, y, w, h, framed.data());

    target->lastUse = frame;
    auto coordinate = [](int texels) { return uint16_t(along(float(texels))); };
    // The coordinates leave out the border, so they span just the picture.
    return {int(target - pages.begin()), target->stamp, coordinate(x + 1), coordinate(y + 1), coordinate(x + 1 + width),
            coordinate(y + 1 + height)};
}

}  // namespace engine
