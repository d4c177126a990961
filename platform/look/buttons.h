#pragma once
#include <string>

#include "engine/ui/button.h"
#include "platform/look/boxes.h"
#include "platform/look/type.h"

namespace look {

enum class Kind : uint8_t { Go, Plain, Game };
enum class Size : uint8_t { Large, Medium, Small };

constexpr float heightOf(Size s) { return s == Size::Large ? 150 : s == Size::Medium ? 106 : 92; }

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

}  // namespace look
