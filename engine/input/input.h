#pragma once
#include <string>
#include <string_view>

#include "engine/core/math.h"
#include "engine/input/key.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// Something a finger did. Positions are in units of the virtual screen, (0,0) lower left.
struct TouchEvent {
    enum Kind : uint8_t { Down, Move, Up, Cancel } kind = Down;
    int finger = 0;
    Vec2 position;
};

/// Takes typed text and keys before anything else while it has the focus.
class TypingTarget : public Behaviour {
public:
    virtual void onTyped(std::string_view text) = 0;
    virtual bool onTypingKey(Key::Code key) = 0;  ///< true: taken
};

/// What fingers and keys do, the same for a real finger, the mouse and a script. Events fed before a frame are
/// seen and handled in that frame; down and up within one frame are both seen.
class Input {
public:
    static constexpr int maxFingers = 10;

    // --- the one way in ---
    static void feed(const TouchEvent& event);
    static void key(Key::Code key, bool down);
    static void key(std::string_view name, bool down) { key(Key::named(name), down); }
    static void type(std::string_view text);
    static void feedTilt(Vec3 gravity);  ///< holds until the next one
    static void feedWheel(float notches);

    // --- fingers, as of this frame; the first one down is finger 0 ---
    static bool pressed(int finger = 0);
    static bool held(int finger = 0);
    static bool released(int finger = 0);
    static Vec2 position(int finger = 0);
    static Vec2 delta(int finger = 0);
    static int fingers();                     ///< how many are down
    static bool overControl(int finger = 0);  ///< on the interface, or pressed there
    /// The control that was tapped last, and whatever control comes to its place, take no press for so long.
    static void restTapped(double seconds);
    /// What the last tap has brought needs taps at once: only half as long are they taken for its echo.
    static void expectTaps();

    // --- keys ---
    static bool pressed(Key::Code key);
    static bool held(Key::Code key);
    static bool released(Key::Code key);
    static int horizontal();  ///< -1 left, 1 right (arrows, a and d)
    static int vertical();    ///< -1 down, 1 up (arrows, s and w)
    static bool anyPress();   ///< any finger or key went down

    /// Where gravity pulls as the phone sees it, 1 long at rest: x is above 0 while its right edge is the lower one,
    /// y is -1 while it stands upright. Zero where there is no sensor.
    static Vec3 tilt();
    static float wheel();  ///< notches that the mouse's wheel turned in this frame, away from the player

    // --- the way on to the objects ---
    static void setTyping(TypingTarget* target);
    static TypingTarget* typing();

    static void reset();  ///< no finger, no key, nothing waiting
};

}  // namespace engine
