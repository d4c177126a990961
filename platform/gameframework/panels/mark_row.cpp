/*
 * Draws one goal as a row on a panel, with its icon, text and state. The row calls its read
 * function at every update, and draw() works from the mark kept there, so whatever the function
 * refers to must outlive the row.
 */
#include "platform/gameframework/panels/mark_row.h"

#include "engine/core/time.h"
#include "platform/look/meter.h"

namespace Tovani::Game {

using engine::Rect, engine::Vec2;

engine::Object& MarkRow::onto(look::Panel& panel, std::function<Mark()> read, float gap) {
    return panel.space(134, gap).with<MarkRow>(std::move(read));
}

void MarkRow::update() {
    age += engine::Time::realDelta;
    // Kept before the new reading replaces it, so the row swells once, when the goal turns from
    // unreached to reached.
    const bool before = mark.reached;
    mark = read();
    if (mark.reached && !before) look::swell(object());
}

void MarkRow::draw(engine::Painter& p) {
    const Rect box = object().rect();
    const float middle = box.centre().y, left = box.x + 140, right = box.right() - 40;
    const bool barred = mark.share && !mark.reached;
    const float line = middle + (barred ? 20 : 0);
    p.roundBox(box, 44, mark.reached ? engine::rgb(0xE2F3D0) : look::white);
    p.picture(engine::Picture(mark.icon), Vec2{box.x + 74, middle}, 84);

    const look::TextStyle gapStyle = look::round(look::noteSize, look::berry, look::Align::Right);
    float taken = 0;
    if (mark.reached) {
        taken = 64;
        p.circle({right - 24, middle}, 32, look::leaf);
        p.picture("ui/check", Vec2{right - 24, middle}, 40, look::white);
    } else if (!mark.gap.empty()) {
        taken = engine::measureText(mark.gap, gapStyle).x;
        p.text(mark.gap, {right, line}, gapStyle);
    }
    look::TextStyle style = look::round(mark.share || mark.reached ? look::bodySize : look::rowTitleSize,
                                        mark.reached ? look::leafLip : look::ink, look::Align::Left);
    // Shrinks a text that is too wide: 600 free for a measured 800 gives three quarters of the
    // size.
    style.size *= std::min(1.0f, (right - left - taken - 16) / engine::measureText(mark.text, style).x);
    p.text(mark.text, {left, line}, style);
    if (!barred) return;

    const Rect track{left, middle - 42, right - left, 22};
    // The bar waits 0.2 seconds and fills within 0.7: at an age of 0.55 it shows 0.875 of the
    // share.
    const float filled = engine::clamp01(*mark.share) * engine::ease::outCubic(engine::clamp01((age - 0.2f) / 0.7f));
    look::drawMeter(p, track, filled, engine::Paint::vertical(track, look::sunLight, look::sun));
}

}  // namespace Tovani::Game
