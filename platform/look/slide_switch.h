#pragma once
#include "engine/ui/hit.h"
#include "platform/look/buttons.h"

namespace look {

/// A tap turns it over; a drag takes the knob along, and the side where it is let go counts.
class SlideSwitch : public Switch {
public:
    using Switch::Switch;
    void onPress(const engine::Touch& touch) override {
        Switch::onPress(touch);
        wasOn = on(), sliding = false;
    }
    void onDrag(const engine::Touch& touch) override {
        Switch::onDrag(touch);
        sliding |= std::fabs(touch.position.x - touch.start.x) > 40;
        if (sliding) setOn(engine::toLocal(object(), touch.position).x >= object().rect().centre().x);
    }
    void onRelease(const engine::Touch& touch) override {
        Switch::onRelease(touch);
        if (on() != wasOn) setOn(wasOn), tapped();
    }
    void onCancel(const engine::Touch& touch) override {
        Switch::onCancel(touch);
        if (sliding) setOn(wasOn);
    }
    void onClick(const engine::Touch& touch) override {
        if (!sliding) Switch::onClick(touch);
    }

private:
    bool wasOn = false, sliding = false;
};

}  // namespace look
