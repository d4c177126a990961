#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/button.h"

namespace Tovani {

/// Something in the landscape that can be touched: it glows under the finger. It stands on its object's place,
/// with its name below if it has one.
class FarmSpot : public engine::Button, public engine::ShowsText {
public:
    static FarmSpot& onto(engine::Object& parent, engine::Vec2 foot, const char* picture, float height,
                          std::string name, std::function<void()> tapped);
    engine::Picture picture;
    std::string name;
    float height = 0;

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return name; }
    engine::Rect shownBox() const override { return object().rect(); }
};

}  // namespace Tovani
