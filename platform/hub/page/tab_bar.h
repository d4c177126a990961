#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

namespace Tovani {

/// The way between the app's parts; the farm stands out. What the object has below `height` lies under the phone's bar.
class TabBar : public engine::Behaviour {
public:
    static constexpr float height = 194;
    std::function<void(int)> onChosen;
    void awake() override;
    void draw(engine::Painter& p) override;
    int chosen = 0;
};

}  // namespace Tovani
