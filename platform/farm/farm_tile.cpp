/*
 * Makes and draws a white button with a picture, a caption and an optional badge. The factory
 * fills the public fields, and draw reads them afresh each time, so a badge function may return a
 * new text at every drawing.
 */
#include "platform/farm/farm_tile.h"

#include "engine/sound/sound.h"
#include "platform/look/pieces.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

FarmTile& FarmTile::onto(engine::Object& screen, Vec2 at, const char* picture, std::string caption,
                         std::function<void()> tapped) {
    auto& tile = look::place(screen, at.x, at.y, {160, 168}, caption).add<FarmTile>();
    tile.picture = picture;
    // Moved only here, because place above still needed the caption.
    tile.caption = std::move(caption);
    tile.onTapped = std::move(tapped);
    return tile;
}

void FarmTile::draw(Painter& p) {
    constexpr float lip = 12;
    const Rect face = object().rect();
    look::whiteKey(p, face, 48, lip, depth());
    // Picture, caption and badge all hang from this point, so they sink together with the key: 10
    // units at depth 1.
    const Vec2 middle = face.centre() - Vec2{0, (lip - 2) * depth()};
    p.picture(picture, Rect::centred(middle + Vec2{0, 26}, {112, 92}));
    p.text(caption, middle - Vec2{0, 50}, look::round(look::noteSize));
    const std::string mark = badge ? badge() : "";
    if (mark.empty()) return;
    const auto style = look::round(look::noteSize, look::white);
    const float width = std::max(52.0f, engine::measureText(mark, style).x + 28);
    // The right edge stays at middle.x + 92 and longer texts grow to the left: a text 40 wide
    // gives a pill of 68, a text 10 wide the least width of 52.
    const Rect pill{middle.x + 92 - width, middle.y + 56, width, 52};
    p.roundBox(pill, 26, look::berry);
    p.text(mark, pill.centre(), style);
}

void FarmTile::onPress(const engine::Touch& t) {
    engine::sounds().play("tap");
    Button::onPress(t);
}

}  // namespace Tovani
