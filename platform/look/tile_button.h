#pragma once
#include "platform/look/pieces.h"

namespace look {

/// A thick tile of any size. What is painted on its face sinks with it; `text` is what it says to those who look.
class TileButton : public engine::Button, public engine::ShowsText {
public:
    using Face = std::function<void(Painter&, Rect face)>;
    TileButton(std::string text, Face face) : text(std::move(text)), face(std::move(face)) {}
    std::string text;
    Face face;
    Color color = white, lip = sand;
    float corner = 44;

    void draw(Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return text; }
    Rect shownBox() const override { return object().rect(); }
};

/// A tile with a sprite over a caption.
TileButton& pictureTile(Object& box, engine::Picture picture, std::string caption, std::function<void()> tapped);

}  // namespace look
