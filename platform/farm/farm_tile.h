#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/button.h"

namespace Tovani {

/// A thick white button with a picture and a word.
class FarmTile : public engine::Button, public engine::ShowsText {
public:
    static FarmTile& onto(engine::Object& screen, engine::Vec2 centreFromTopLeft, const char* picture,
                          std::string caption, std::function<void()> tapped);
    engine::Picture picture;
    std::string caption;
    std::function<std::string()> badge;  ///< at its corner, unless empty

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return caption; }
    engine::Rect shownBox() const override { return object().rect(); }
};

}  // namespace Tovani
