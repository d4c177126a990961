/*
 * Shows five stars, the first `count` of them lit. Taps go to onStarClicked with an index from 0
 * to 4 and do not change `count` here; draw() reads it anew each time.
 */
#include "platform/look/star_row.h"

#include "engine/sound/sound.h"

namespace look {

void StarRow::start() {
    const Vec2 each{object().size().x / 5, object().size().y};
    // Without a callback no buttons are made, so it has to be set before start() runs.
    for (int i = 0; onStarClicked && i < 5; ++i) {
        auto& star = place(object(), each.x * (static_cast<float>(i) + 0.5f), each.y / 2, each).add<engine::Button>();
        star.minimumTouch = 0;
        star.onTapped = [this, i] {
            engine::sounds().play("star");
            onStarClicked(i);
        };
    }
}

void StarRow::draw(Painter& p) {
    static const engine::Picture star("ui/star");
    constexpr Color starOnColor = engine::rgb(0xF9E365), starOffColor = engine::rgb(0xD7D7D7);
    const Rect box = object().rect();
    for (int i = 0; i < 5; ++i)
        p.picture(star, Vec2{box.x + box.w / 5 * (static_cast<float>(i) + 0.5f), box.centre().y}, box.w / 5 * 0.8f,
                  i < count ? starOnColor : starOffColor);
}

}  // namespace look
