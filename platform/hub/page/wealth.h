/*
 * Declares a component that keeps four balances as ready texts, which update() refreshes once a
 * second and both draw() and shownText() read.
 */
#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/control.h"
#include "platform/hub/page/once_a_second.h"

namespace Tovani {

/// The four balances.
class UIWealth : public engine::Behaviour, public engine::ShowsText {
public:
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override { return object().rect(); }

private:
    std::string values[4];
    OnceASecond reading;
};

}  // namespace Tovani
