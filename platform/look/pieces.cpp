/*
 * Makes child objects at places counted from the parent's upper left corner and puts a component
 * on each. place() turns the downward y into the engine's upward one.
 */
#include "platform/look/pieces.h"

#include "engine/ui/image.h"

namespace look {

Object& place(Object& parent, float x, float y, Vec2 size, std::string_view name) {
    return parent.child(name).sized(size).anchored({0, 1}).at(x, -y);
}

Button& button(Object& parent, Vec2 at, float width, ButtonLook look, std::function<void()> tapped) {
    float height = heightOf(look.size);
    // The child is named after the button's text, which works because `look` is not emptied until
    // add() builds the button.
    auto& b = place(parent, at.x, at.y, {width, height}, look.text).add<Button>(std::move(look));
    b.onTapped = std::move(tapped);
    return b;
}

IconButton& iconButton(Object& parent, Vec2 at, const char* icon, std::function<void()> tapped, float side,
                       std::string caption, Color captionColor) {
    auto& b = place(parent, at.x, at.y, {side, side}, icon).add<IconButton>(icon, std::move(caption), captionColor);
    b.onTapped = std::move(tapped);
    return b;
}

engine::Label& label(Object& parent, Vec2 at, std::string text, TextStyle style, float width) {
    // Replaces the width in the caller's style, even when the argument is left at 0.
    style.width = width;
    Object& o = parent.child("Text").anchored({0, 1}).at(at.x, -at.y);
    return o.add<engine::Label>(std::move(text), style);
}

Object& sprite(Object& parent, Vec2 at, const char* picture, float height, Color tint) {
    engine::Picture found(picture);
    // The width follows from the picture: an aspect of 2 at height 60 gives 120. A picture that is
    // not found leaves a square.
    Object& o = place(parent, at.x, at.y, {height * (found ? found.aspect() : 1), height}, picture);
    return o.with<engine::Image>(found, tint);
}

}  // namespace look
