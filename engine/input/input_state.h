#pragma once
#include <array>
#include <vector>

#include "engine/core/ref.h"
#include "engine/input/input.h"

namespace engine {

/// What Input tells and TouchSystem brings up to date.
struct InputState {
    struct Finger {
        bool pressed = false, held = false, released = false;
        bool onControl = false;  ///< a control took its press
        Vec2 position, before;
    };
    struct KeyEvent {
        Key::Code key = Key::None;
        bool down = false;
        std::string text;
    };
    enum KeyBits : uint8_t { Held = 1, Pressed = 2, Released = 4 };

    std::vector<TouchEvent> touches;
    std::vector<KeyEvent> keyEvents;
    std::array<Finger, Input::maxFingers> fingers;
    std::array<uint8_t, Key::Count> keys{};
    Ref<TypingTarget> typing;
    Vec3 tilt;
    bool tiltAsked = false;  ///< in this scene: the sensor runs only then
    float wheel = 0, wheelFed = 0;
    struct Tap {
        Ref<Object> control;
        Vec2 place;
        double time = -1;
        double echo = -1;  ///< when its last echo ended
    } lastTap;             ///< on a control
    Tap resting;           ///< until its time
    double lastBack = -1;  ///< when the back key last counted

    void beginFrame();  ///< forgets what was true for the last frame only
};
InputState& inputState();

}  // namespace engine
