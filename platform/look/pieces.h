#pragma once
#include <string>

#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "platform/look/type.h"

/// The thick, soft pieces that every screen is built from.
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
void whiteKey(Painter& p, Rect face, float corner, float lipHeight,
              float depth);  ///< the same in a plain button's colours

enum class Kind : uint8_t { Go, Plain, Game };
enum class Size : uint8_t { Large, Medium, Small };

struct ButtonLook {
    Kind kind = Kind::Plain;
    Size size = Size::Medium;
    std::string text;
    const char* icon = nullptr;  ///< "ui/play" takes the text's colour; a sprite such as "gem-stone" keeps its own
    const Palette* palette = nullptr;  ///< for Kind::Game
};

/// Draws itself by how far it is pressed, and ticks.
class Button : public engine::Button, public engine::ShowsText {
public:
    explicit Button(ButtonLook look) : look(std::move(look)) {}
    ButtonLook look;

    void draw(Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return look.text; }
    Rect shownBox() const override { return object().rect(); }
};

/// A square icon button, 112 or 128, with a caption below it if wanted.
class IconButton : public engine::Button, public engine::ShowsText {
public:
    explicit IconButton(const char* icon, std::string caption = {}, Color captionColor = ink)
        : icon(icon), caption(std::move(caption)), captionColor(captionColor) {}
    engine::Picture icon;
    std::string caption;
    Color captionColor;

    void draw(Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return caption; }
    Rect shownBox() const override { return object().rect(); }
};

/// The green switch of a settings row.
class Switch : public engine::Toggle {
public:
    using engine::Toggle::Toggle;
    void draw(Painter& p) override;
};

/// A white card, flat.
class Card : public engine::Behaviour {
public:
    explicit Card(float corner = 52, Color color = white) : corner(corner), color(color) {}
    float corner;
    Color color;
    void draw(Painter& p) override { p.roundBox(object().rect(), corner, color); }
};

/// Any drawing in its object's box, for what is too small to deserve a class.
class Drawing : public engine::Behaviour {
public:
    explicit Drawing(std::function<void(Painter&, Rect)> drawn) : drawn(std::move(drawn)) {}
    std::function<void(Painter&, Rect)> drawn;
    void draw(Painter& p) override { drawn(p, object().rect()); }
};

// --- placing on a screen or panel: x from its left, y from its top, as in a picture ---
Object& place(Object& parent, float x, float y, Vec2 size, std::string_view name = {});

Button& button(Object& parent, Vec2 centreFromTopLeft, float width, ButtonLook look, std::function<void()> tapped);
IconButton& iconButton(Object& parent, Vec2 centreFromTopLeft, const char* icon, std::function<void()> tapped,
                       float side = 112, std::string caption = {}, Color captionColor = ink);
engine::Label& label(Object& parent, Vec2 centreFromTopLeft, std::string text, TextStyle style, float width = 0);
Object& sprite(Object& parent, Vec2 centreFromTopLeft, const char* picture, float height, Color tint = white);

constexpr float heightOf(Size s) { return s == Size::Large ? 150 : s == Size::Medium ? 106 : 92; }

}  // namespace look
