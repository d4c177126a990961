#pragma once
#include <string>

#include "engine/core/math.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// Base of what is pressed on the interface: a small one also takes touches close to it.
class Control : public Behaviour {
public:
    float minimumTouch = 112;  ///< its touch area is at least this wide and high
};

/// Takes the touches on its box and does nothing with them: veils and panels.
class Blocker : public Behaviour {
public:
    void onPress(const Touch&) override {}
};

/// Its alpha is the object's own; this decides whether fingers reach what is below it in the tree.
class Group : public Behaviour {
public:
    bool touchable = true;
};

/// A control that claims a finger which moves its way, also from a button inside it: lists, sliders.
struct TakesDrags {
    virtual ~TakesDrags() = default;
    virtual bool takesDrag(Vec2 moved) const = 0;
    virtual bool catches() const { return false; }  ///< takes the next press itself: a list still gliding
};

/// A control that scrolls when the mouse's wheel turns over it, or over what it holds.
struct TakesWheel {
    virtual ~TakesWheel() = default;
    virtual bool onWheel(float notches) = 0;  ///< true: taken
};

/// Whoever shows a text, for all who look for it on the screen.
struct ShowsText {
    virtual ~ShowsText() = default;
    virtual std::string shownText() const = 0;
    virtual Rect shownBox() const = 0;  ///< in the object's own coordinates
};

}  // namespace engine
