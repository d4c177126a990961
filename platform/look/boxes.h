#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "platform/look/palette.h"

/// The thick, soft boxes that every screen is built from.
namespace look {

using engine::Object;
using engine::Painter;
using engine::Rect;
using engine::Vec2;

/// A rounded box with a lip under it. What can be pressed has one, what can't is flat.
void lipBox(Painter& p, Rect face, float corner, Color top, Color bottom, Color lip, float lipHeight);
/// The shadow of a floating piece whose lower edge (lip included) is the box's.
void floatShadow(Painter& p, Rect box, float corner);
void panelShadow(Painter& p, Rect box, float corner);
/// A button's or tile's look on its own: `depth` 0 up to 1 pressed.
void pressable(Painter& p, Rect face, float corner, Color top, Color bottom, Color lip, float lipHeight, float depth);
/// The same in a plain button's colours.
void whiteKey(Painter& p, Rect face, float corner, float lipHeight, float depth);

/// A white card, flat.
class Card : public engine::Behaviour {
public:
    explicit Card(float corner = 52, Color color = white) : corner(corner), color(color) {}
    float corner;
    Color color;
    void draw(Painter& p) override { p.roundBox(object().rect(), corner, color); }
};

}  // namespace look
