/*
 * Paints a strip over its object's rectangle, in green and with a tick at the right once done.
 */
#include "platform/look/note.h"

namespace look {

void Note::draw(Painter& p) {
    Rect box = object().rect();
    float middle = box.centre().y;
    p.roundBox(box, 44, done ? engine::rgb(0xE2F3D0) : line);
    p.picture(icon, Vec2{box.x + 82, middle + 4}, 110);
    TextStyle style = body(bodySize, done ? leafLip : ink, Align::Left);
    // Leaves out 150 for the picture and 110 for the tick.
    style.width = box.w - 260;
    p.text(text, {box.x + 150, middle}, style);
    if (!done) return;
    p.circle({box.right() - 56, middle}, 32, leaf);
    p.picture("ui/check", Vec2{box.right() - 56, middle}, 40, white);
}

}  // namespace look
