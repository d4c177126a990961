#pragma once
#include <functional>

#include "engine/ui/control.h"

namespace engine {

/// Sinks under the finger and acts when it is let go on it. How it looks is up to its children or to a kind
/// derived from it, which draw themselves by depth().
class Button : public Control {
public:
    std::function<void()> onTapped;
    std::function<void()> onRefused;  ///< tapped while it can't be used: say why

    bool usable() const { return works; }
    void setUsable(bool usable);
    float depth() const { return sunk; }  ///< 0 up, 1 pressed down
    bool isPressed() const { return down; }

    void update() override;
    void onDisable() override;
    void onPress(const Touch&) override;
    void onDrag(const Touch&) override;
    void onRelease(const Touch&) override;
    void onCancel(const Touch&) override;
    void onClick(const Touch&) override;

protected:
    virtual void tapped();  ///< what a tap does; calls onTapped

private:
    bool works = true, down = false;
    float sunk = 0;
};

/// A button that is on or off.
class Toggle : public Button {
public:
    explicit Toggle(bool on = false) : isOn(on), knob(on ? 1.0f : 0.0f) {}
    std::function<void(bool)> onChanged;  ///< by the player

    bool on() const { return isOn; }
    void setOn(bool on) { isOn = on; }
    float slid() const { return knob; }  ///< 0 off to 1 on, in motion

    void update() override;

protected:
    void tapped() override;

private:
    bool isOn;
    float knob;
};

}  // namespace engine
