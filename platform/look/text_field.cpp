/*
 * Builds a field from a card, an icon and an input, and returns the input for the caller to use.
 */
#include "platform/look/text_field.h"

namespace look {

engine::TextInput& textField(Object& row, float width, const char* icon, const char* hint, engine::TextInput::Kind kind,
                             int limit) {
    Object& box = place(row, width / 2, 60, {width, 120}, "Field");
    box.add<Card>(44.0f);
    sprite(box, {68, 60}, icon, 52, ink2);
    // Leaves 100 for the icon and 16 at the right: in a field of 600 the input runs from 100 to
    // 584.
    auto& input =
        place(box, 100 + (width - 116) / 2, 60, {width - 116, 120}, hint).add<engine::TextInput>(hint, kind, limit);
    input.inset = 16;
    input.style.face = engine::Face::Round;
    return input;
}

}  // namespace look
