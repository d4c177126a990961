#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/button.h"
#include "platform/hub/page/once_a_second.h"

namespace Tovani {

/// Who plays, with name and rank; for guests, the way in.
class PlayerCard : public engine::Button, public engine::ShowsText {
public:
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return name; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    std::string name, title, avatar;
    OnceASecond reading;
};

}  // namespace Tovani
