#include "engine/ui/button.h"

#include "engine/core/time.h"
#include "engine/scene/object.h"
#include "engine/ui/hit.h"

namespace engine {

void Button::setUsable(bool usable) {
    works = usable;
    if (!works) down = false;
}

void Button::update() {
    constexpr float sinking = 0.05f, rising = 0.12f;
    // A tap shorter than the way down is still seen to sink.
    sunk = moveTowards(sunk, down ? 1 : 0, Time::realDelta / (down ? sinking : rising));
}

void Button::onDisable() {
    down = false;
    sunk = 0;
}
void Button::onPress(const Touch&) {
    down = works;
    if (down) sunk = std::max(sunk, 0.35f);  // at once, in the very frame of the touch
}
void Button::onDrag(const Touch& touch) {
    float slack = std::max(0.0f, minimumTouch - std::min(object().size().x, object().size().y)) / 2;
    down = works && object().rect().grown(slack).contains(toLocal(object(), touch.position));
}
void Button::onRelease(const Touch&) { down = false; }
void Button::onCancel(const Touch&) { down = false; }

void Button::onClick(const Touch&) {
    if (works) tapped();
    else if (onRefused) onRefused();
}

void Button::tapped() {
    if (auto action = onTapped) action();  // a copy: the action may destroy this button
}

void Toggle::update() {
    Button::update();
    knob = moveTowards(knob, isOn ? 1 : 0, Time::realDelta / 0.12f);
}

void Toggle::tapped() {
    isOn = !isOn;
    if (auto changed = onChanged) changed(isOn);
    if (alive()) Button::tapped();
}

}  // namespace engine
