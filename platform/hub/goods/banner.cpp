/*
 * Builds a tappable card whose painter lays a gradient, a pale disc and two texts over one
 * another, with larger type and margins once the card is higher than 240.
 */
#include "platform/hub/goods/banner.h"

namespace Tovani {

look::TileButton& addBanner(engine::Object& box, Game::Palette palette, std::string title, std::string line) {
    const look::Palette& c = look::palette(palette);
    // title and line are captured by copy because the painter runs after this function's
    // parameters are gone.
    auto& card = box.add<look::TileButton>(title, [&c, title, line](engine::Painter& p, engine::Rect face) {
        const bool large = face.h > 240;
        const float x = face.x + (large ? 52 : 36), y = face.centre().y;
        p.roundBox(face, 52, engine::Paint::linear({face.x, 0}, c.sky, {face.right(), 0}, c.field));
        // The disc's diameter is 1.2 times the card's height, so the clip has to cut it at the
        // edges.
        p.pushClip(face, 52);
        p.circle({face.right() - 0.62f * face.h, y - 10}, 0.6f * face.h, look::white.alpha(0.35f));
        p.popClip();
        p.text(title, {x, y + (large ? 38 : 30)},
               look::round(large ? look::panelTitleSize : look::rowTitleSize, c.deep, look::Align::Left));
        p.text(line, {x, y - (large ? 52 : 34)}, look::body(look::noteSize, c.deep, look::Align::Left));
    });
    card.corner = 52;
    card.lip = engine::mix(c.field, c.main, 0.5f);
    return card;
}

}  // namespace Tovani
