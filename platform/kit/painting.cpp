/*
 * Draws a square picture out of four quarter images with sprites over them. Everything is first
 * placed in a unit square with y up; `show` then cuts it to the wanted part and stretches that
 * over the box. The quarters go first, so that the figures lie on top.
 */
#include "platform/kit/painting.h"

#include "engine/core/concat.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// Where the two don't meet, width or height comes out negative, and `show` drops those.
Rect shared(Rect a, Rect b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

Rect shareOf(Rect whole, Rect part) {
    return {(part.x - whole.x) / whole.w, (part.y - whole.y) / whole.h, part.w / whole.w, part.h / whole.h};
}

}  // namespace

Painting::Painting(std::string_view name, std::vector<Figure> figures) : figures(std::move(figures)) {
    for (size_t i = 0; i < quarters.size(); ++i) quarters[i] = Picture(concat("paintings/", name, "-", i));
}

void Painting::draw(Painter& p, Rect box, Rect part) const {
    const auto show = [&](const Picture& picture, Rect covered, float rim) {
        const Rect seen = shared(covered, part), to = shareOf(part, seen);
        if (seen.w < 1e-4f || seen.h < 1e-4f) return;
        // With the left half as `part`, the upper left quarter's share is {0, 0.5, 1, 0.5}: the
        // box's upper half.
        p.pictureRegion(picture, shareOf(covered.grown(rim), seen),
                        {box.x + to.x * box.w, box.y + to.y * box.h, to.w * box.w, to.h * box.h});
    };
    // Quarters overlap by a rim that is never shown, so that they meet without a seam.
    for (size_t i = 0; i < quarters.size(); ++i)
        show(quarters[i], {i % 2 ? 0.5f : 0, i < 2 ? 0.5f : 0, 0.5f, 0.5f}, 16 / side);
    for (const Figure& figure : figures)
        show(figure.sprite, Rect::centred(placeIn({0, 0, 1, 1}, figure.at), Vec2{figure.size, figure.size} / side), 0);
}

}  // namespace Tovani::Game
