#pragma once
#include <string>

#include "engine/ui/label.h"
#include "platform/look/buttons.h"
#include "platform/look/drawing.h"

/// Puts the pieces on a screen or panel: x from its left, y from its top, as in a picture.
namespace look {

Object& place(Object& parent, float x, float y, Vec2 size, std::string_view name = {});

Button& button(Object& parent, Vec2 centreFromTopLeft, float width, ButtonLook look, std::function<void()> tapped);
IconButton& iconButton(Object& parent, Vec2 centreFromTopLeft, const char* icon, std::function<void()> tapped,
                       float side = 112, std::string caption = {}, Color captionColor = ink);
engine::Label& label(Object& parent, Vec2 centreFromTopLeft, std::string text, TextStyle style, float width = 0);
Object& sprite(Object& parent, Vec2 centreFromTopLeft, const char* picture, float height, Color tint = white);

}  // namespace look
