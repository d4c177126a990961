#pragma once
#include <functional>

#include "engine/core/color.h"
#include "engine/core/math.h"
#include "engine/ui/control.h"

namespace engine {

struct BarStyle {
    Color back = rgb(0xF3E7D1), front = rgb(0xFFC42E), knob = white;
    float thickness = 0;  ///< 0: the height of the box
};

/// Chooses a number by a knob; a press anywhere on it moves the knob there.
class Slider : public Control, public TakesDrags {
public:
    explicit Slider(float from = 0, float to = 1, bool whole = false)
        : from(from), to(to), whole(whole), number(from) {}
    float from, to;
    bool whole;  ///< whole numbers only
    BarStyle style{.thickness = 24};
    std::function<void(float)> onChanged;  ///< by the player

    float value() const { return number; }
    void setValue(float value);  ///< kept within the ends
    float share() const { return to != from ? (number - from) / (to - from) : 0; }

    void draw(Painter& p) override;
    void onPress(const Touch&) override;
    void onDrag(const Touch&) override;
    void onCancel(const Touch&) override;
    bool takesDrag(Vec2 moved) const override { return std::fabs(moved.x) > std::fabs(moved.y); }

private:
    void choose(float value);
    float number, before = 0;
};

}  // namespace engine
