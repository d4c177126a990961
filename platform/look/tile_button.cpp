/*
 * Draws a tile as a face over a lip and lowers the face as the button goes down.
 */
#include "platform/look/tile_button.h"

#include "engine/sound/sound.h"

namespace look {

void TileButton::draw(Painter& p) {
    constexpr float thickness = 10;
    const Rect all = object().rect();
    // The face starts 10 above the bottom at depth 0 and 2 above it at depth 1, so a little lip
    // still shows.
    const Rect top{all.x, all.y + thickness - (thickness - 2) * depth(), all.w, all.h - thickness};
    p.roundBox({all.x, all.y, all.w, top.h}, corner, lip);
    p.roundBox(top, corner, color);
    if (face) face(p, top);
}

void TileButton::onPress(const engine::Touch& t) {
    engine::sounds().play("tap");
    engine::Button::onPress(t);
}

TileButton& pictureTile(Object& box, engine::Picture picture, std::string caption, std::function<void()> tapped) {
    // The painter holds its own copies because it runs long after this call; changing the tile's
    // `text` later does not change the painted caption.
    auto& tile = box.add<TileButton>(caption, [picture, caption](Painter& p, Rect face) {
        const float side = std::min(face.h - 100, face.w - 56);
        p.picture(picture, Rect::centred(face.centre() + Vec2{0, 26}, {side, side}));
        p.text(caption, {face.centre().x, face.y + 42}, round(face.w < 200 ? noteSize : bodySize));
    });
    tile.onTapped = std::move(tapped);
    return tile;
}

}  // namespace look
