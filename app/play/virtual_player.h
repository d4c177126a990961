#pragma once
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "app/play/hands.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/ui/visible_texts.h"

namespace app {

/// A player on the virtual clock: the same touches as a finger's, as fast as the machine can run the frames.
/// Points are as read off a picture: 1080 units across, counted from the upper left corner.
class VirtualPlayer {
public:
    using Vec2 = engine::Vec2;

    /// Starts the engine's parts when nothing has yet.
    explicit VirtualPlayer(Vec2 screen = {1080, 1920});

    // --- time ---
    double now() const { return time; }
    void frame();
    void wait(double seconds);
    /// Plays on until it holds; false when it didn't within so many seconds.
    bool waitFor(const std::function<bool()>& holds, double seconds = 5);

    // --- looking ---
    bool sees(std::string_view text) const;
    std::string texts();  ///< all that are visible, with their places, a line each
    /// The scene's behaviour of this kind; throws when there is none.
    template <class T>
    T& the() const {
        if (T* found = engine::stage().find<T>()) return *found;
        throw std::runtime_error(std::string("the scene has no ") + typeid(T).name());
    }

    // --- points ---
    Vec2 middle() const { return engine::stage().screen() / 2; }
    /// Where a place in an object's own coordinates is seen, on the interface or in the world.
    Vec2 at(const engine::Object& object, engine::Vec3 local = {}) const;
    Vec2 at(const engine::Behaviour& thing, engine::Vec3 local = {}) const { return at(thing.object(), local); }
    Vec2 inWorld(engine::Vec3 place) const;  ///< as the main camera sees it

    // --- whole gestures, by a finger that is free; each returns when it is over ---
    /// Taps the control that shows the text, waiting for it for up to 3 s, where a page is up to 30 s; false when it
    /// didn't come.
    bool tap(std::string_view text);
    void tapAt(Vec2 point, int times = 1);  ///< the rest of them without another thought or look
    void drag(const std::vector<Vec2>& points, double seconds = 0.3);
    void hold(Vec2 point, double seconds) { drag({point, point}, seconds); }
    void swipe(engine::Direction direction);  ///< from a little below the middle
    bool key(std::string_view name);
    void settle();  ///< a frame, and as many more as late hands need

    // --- these take no time, and last while frames pass ---
    void touch(Vec2 point, int finger = 0);  ///< puts the finger down there, or moves it there
    void lift(int finger = 0);
    void holdHalf(int side);  ///< a thumb on the left half (-1) or on the right one (1), or none (0)
    int startDrag(const std::vector<Vec2>& points, double seconds);  ///< gives the finger that it takes
    bool holdKey(std::string_view name, double seconds);
    /// 1: the phone's right edge, or its upper one, points straight down; 0, 0: it lies flat.
    void tilt(Vec2 towards);
    void letGo();  ///< of all fingers and keys

    // --- a person's pace; exact hands have none of it ---
    double thinks = 0;  ///< seconds that pass before a finger goes down
    Hands hands;
    /// Seconds of the game's time until the hands do what is asked of them.
    float late() const;
    /// The world then, for who waits for a moment that can be foreseen: `advance(world, seconds)` is a frame in it.
    template <class World>
    World foreseen(World world, auto advance) const {
        const float frame = engine::Time::scale / engine::Time::frameRate;
        for (float left = late(); left > frame / 2; left -= frame) advance(world, frame);
        return world;
    }

    std::function<void()> runFrame;    ///< in place of a frame without drawing
    std::function<void()> afterFrame;  ///< may throw, to take the player out of what it is doing

private:
    struct Finger {
        bool down = false;
        Vec2 at;
        std::vector<Vec2> way;  // of a drag that is under way
        double began = 0, seconds = 0;
        bool arrived = false;
    };
    struct HeldKey {
        engine::Key::Code code;
        double until;
    };
    double time = 0;
    std::array<Finger, engine::Input::maxFingers> fingers;
    std::vector<HeldKey> keys;

    int freeFinger() const;
    void moveOn(int finger);
    void feed(engine::TouchEvent::Kind kind, int finger);
    Vec2 fromTop(Vec2 p) const;
    std::vector<engine::VisibleText> allTexts();  ///< those of web pages too, which takes a moment
};

}  // namespace app
