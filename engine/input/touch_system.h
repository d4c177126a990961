#pragma once
#include <array>

#include "engine/input/input.h"
#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "engine/scene/touch.h"

namespace engine {

/// Brings fingers and keys to the objects: a control under the finger before the world, then gestures on the world.
/// Must be the first system of the stage, so that a frame's events are handled in that frame.
class TouchSystem : public System {
public:
    static constexpr float dragStart = 20;   ///< a list takes a finger over after this way
    static constexpr float swipeStart = 40;  ///< a swipe is told as soon as the finger has come this far
    static constexpr double tapTime = 0.35;
    static constexpr double echoTime = 0.4;   ///< a tap so soon after one on a control is its echo, …
    static constexpr float echoReach = 80;    ///< … when it comes so near, and something else lies there by now
    static constexpr double longestEcho = 2;  ///< an echo of controls has echoes of its own, for so long in all

    void beginFrame() override;
    void sceneLeft() override;

private:
    struct Finger {
        Touch touch;
        bool down = false;
        bool moved = false;    ///< not yet told
        bool world = false;    ///< no control took it
        bool plain = true;     ///< may still become a tap or a swipe
        bool claimed = false;  ///< a list or slider has it, or none wants it
        bool echo = false;     ///< nobody hears of it, unless it turns out to be meant
        Ref<Object> under;     ///< of the world, under the start
        Vec3 targetStart;      ///< where the target was when it was pressed
        Vec3 depth;            ///< a point of the world at the touched depth
        Ref<Camera> camera;
        double downAt = 0;
    };

    void handle(const TouchEvent& event);
    static bool isEcho(Vec2 at);
    void reconsider(Finger& f);
    void press(Finger& f);
    void tellMoves(Finger& f);
    void release(Finger& f);
    void cancel(Finger& f);
    void take(Finger& f, Object* target);
    void offerToLists(Finger& f);
    void swipe(Finger& f);
    void pinch();
    void place(Finger& f);
    bool carried(const Finger& f) const;
    void handleKeys();

    std::array<Finger, Input::maxFingers> fingers;
    struct Pinch {
        const Finger *first = nullptr, *second = nullptr;
        Vec2 start, before;  ///< from one finger to the other
    } pinched;
};

}  // namespace engine
