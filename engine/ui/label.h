#pragma once
#include <string>

#include "engine/draw/text_style.h"
#include "engine/ui/control.h"

namespace engine {

/// A text, on the interface or in the world. On an object with a width it keeps within it.
class Label : public Behaviour, public ShowsText {
public:
    explicit Label(std::string text = {}, TextStyle style = {}) : text(std::move(text)), style(style) {}
    std::string text;
    TextStyle style;

    Vec2 measured() const;

    void draw(Painter& p) override;
    std::string shownText() const override;
    Rect shownBox() const override;

private:
    TextStyle fitted() const;
    Vec2 at() const;
};

}  // namespace engine
