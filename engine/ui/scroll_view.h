#pragma once
#include <functional>
#include <optional>

#include "engine/scene/object.h"
#include "engine/scene/surface.h"
#include "engine/ui/control.h"

namespace engine {

/// A window onto a larger content that the finger moves: it glides on, and springs back from its ends.
class ScrollView : public Surface, public TakesDrags, public TakesWheel {
public:
    explicit ScrollView(bool vertical = true, bool horizontal = false) : vertical(vertical), horizontal(horizontal) {
        clips = true;
    }
    bool vertical, horizontal;

    /// What is moved. It begins in the upper left corner; give it a size.
    Object& content();
    Vec2 offset() const { return place; }  ///< how much content lies to the left and above
    Vec2 range() const;                    ///< the largest offset
    void scrollTo(Vec2 offset, bool glide = true);
    bool moving() const { return held || goal || speed != Vec2{}; }

    void update() override;
    void onDisable() override;
    void onPress(const Touch&) override;
    void onDrag(const Touch&) override;
    void onRelease(const Touch&) override;
    void onCancel(const Touch&) override;
    bool takesDrag(Vec2 moved) const override;
    bool catches() const override;
    bool onWheel(float notches) override;

protected:
    /// Where to come to rest after the finger has gone; none: wherever the glide ends.
    virtual std::optional<Vec2> rest(Vec2 /*offset*/, Vec2 /*speed*/) const { return {}; }

private:
    void move(Vec2 to);
    void letGo();

    Ref<Object> inner;
    Vec2 place, speed;
    Vec2 pulled;  ///< as the finger asks; place lags behind it beyond the ends
    Vec2 finger, sinceFrame;
    std::optional<Vec2> goal;
    bool held = false;
};

}  // namespace engine
