/*
 * Collects each finger's events, decides who owns the press and tells that object's behaviours
 * about press, drag, release, click or cancel. A frame first handles the queued touches, then
 * pinches, then the moves, the wheel and the keys; pinches come before moves so that a real pinch
 * can rule out a swipe. The system's own Finger holds the course of a press, while inputState()
 * holds what others may ask about. A press soon after a tap on a control may be held back as an
 * echo, and is delivered late if it proves meant.
 */
#include "engine/input/touch_system.h"

#include "engine/core/time.h"
#include "engine/input/input_state.h"
#include "engine/scene/stage_impl.h"
#include "engine/ui/control.h"
#include "engine/ui/hit.h"

namespace engine {

namespace {

template <class F>
void tell(Object* object, F&& call) {
    // A behaviour may destroy the object it belongs to, so this is looked at again before each
    // call.
    Ref<Object> alive = object;
    if (object)
        object->each([&](Behaviour& b) {
            if (alive && b.active()) call(b);
        });
}

template <class F>
void tellGestures(F&& call) {
    stage().impl->each(Behaviour::UsesGestures, [&](Behaviour& b) {
        if (!b.object().hidden()) call(b);
    });
}

/// A collider may be a part of what is touched.
Object* touchable(Object* o) {
    while (o && !takesTouch(*o)) o = o->parent();
    return o;
}

System::Pick pickWorld(Vec2 screen) {
    const System::Accepts accepts = [](Object& o) { return touchable(&o) != nullptr; };
    System::Pick best;
    // The nearest hit of all systems wins; at equal distance the earlier system keeps it.
    for (auto system : stage().systems())
        if (auto p = system->pick(screen, accepts); p.object && (!best.object || p.distance < best.distance)) best = p;
    return best;
}

/// Who would take a press there.
Object* topmost(Vec2 screen) {
    if (auto control = controlAt(screen, takesTouch)) return control;
    return touchable(pickWorld(screen).object);
}

/// Or a web page, which has controls of its own.
bool isControl(Object& object) { return object.find<Control>() || object.find<TypingTarget>(); }

void turnWheel(float notches) {
    bool taken = false;
    for (auto o = controlAt(Input::position(), takesTouch); o && !taken; o = o->parent())
        tell(o, [&](Behaviour& b) {
            // Once one behaviour has taken the notches, the short circuit keeps the rest from
            // being asked, on this object and on its parents.
            if (auto list = dynamic_cast<TakesWheel*>(&b)) taken = taken || list->onWheel(notches);
        });
}

}  // namespace

void TouchSystem::beginFrame() {
    auto& state = inputState();
    state.beginFrame();
    for (auto& f : fingers) f.touch.delta = {};

    // The queue is emptied before the first event is handled, so what a handler adds to it waits
    // for a later turn.
    for (auto& event : std::exchange(state.touches, {})) handle(event);
    pinch();
    for (auto& f : fingers) {
        // Asked every frame, because a finger that rests sends no events and yet may have stayed
        // long enough.
        reconsider(f);
        if (f.down) tellMoves(f);
    }
    if (state.wheel != 0) turnWheel(state.wheel);
    handleKeys();
}

void TouchSystem::handle(const TouchEvent& event) {
    auto i = static_cast<size_t>(event.finger);
    auto& state = inputState();
    auto& seen = state.fingers[i];
    auto& f = fingers[i];
    if (event.kind == TouchEvent::Down) {
        // A second press without a release between ends the first one as cancelled, so that its
        // target does not stay pressed.
        if (seen.held) handle({TouchEvent::Cancel, event.finger, seen.position});
        seen.pressed = seen.held = true;
        seen.position = seen.before = event.position;
        f = {};
        f.touch = {.finger = event.finger, .position = event.position, .start = event.position};
        f.downAt = Time::real;
        f.echo = isEcho(event.position);
        if (!f.echo) press(f);
        seen.onControl = f.echo || (f.down && !f.world);
        return;
    }
    // A mouse that moves with no button down comes through here: only its position is kept, and no
    // object hears of it.
    if (!seen.held) {
        seen.position = event.position;
        return;
    }
    if (event.position != f.touch.position) {
        // Several moves in one frame add up, and tellMoves() tells them as one drag.
        f.touch.delta += event.position - f.touch.position;
        f.touch.position = seen.position = event.position;
        f.moved = true;
    }
    // Done at once and not only at the frame's end, so that a fast flick is pressed before a
    // release in the same frame ends it.
    if (event.kind == TouchEvent::Move) return reconsider(f);
    seen.held = false;
    seen.released = true;
    if (event.kind == TouchEvent::Up && f.echo) state.lastTap.echo = Time::real;
    if (event.kind == TouchEvent::Up && f.down) release(f);
    else cancel(f);
}

/// Who taps quickly taps twice, or thrice: the next tap would press what the first has only just brought there.
bool TouchSystem::isEcho(Vec2 at) {
    auto& state = inputState();
    const auto onControl = [at] {
        Object* taker = topmost(at);
        return taker && isControl(*taker);
    };
    // Until the resting time has passed, a press on that same control counts as an echo, and so
    // does one on another control within 80 of its place.
    if (const auto& resting = state.resting; Time::real < resting.time && onControl())
        if (topmost(at) == resting.control.get() || distance(at, resting.place) < echoReach) return true;
    const auto& last = state.lastTap;
    const Object* there = topmost(last.place);  // none where a bare world has come
    // Pressing the same button twice in a row is no echo: the tapped control still lies there.
    // Only when something else, or nothing, has taken its place do the times below count.
    if (distance(at, last.place) >= echoReach || (there && there == last.control.get())) return false;
    if (Time::real < last.time + echoTime) return true;
    // Quick taps that the play has asked for are no echoes.
    return Time::real < std::min(last.echo + echoTime, last.time + longestEcho) && onControl();
}

/// A finger that moves on or stays is meant.
void TouchSystem::reconsider(Finger& f) {
    if (!f.echo) return;
    constexpr double longestTap = 0.2;
    const bool moves = distance(f.touch.position, f.touch.start) >= swipeStart;
    // isEcho() is asked again with the present time. With a tap at 10.0 and a press at 10.1 that
    // stays down, 0.2 seconds are over at 10.3, but the press is delivered only from 10.4 on.
    const bool stays = Time::real >= f.downAt + longestTap && !isEcho(f.touch.start);
    if (!moves && !stays) return;
    f.echo = false;
    press(f);
    auto& seen = inputState().fingers[static_cast<size_t>(f.touch.finger)];
    seen.pressed = true;
    seen.onControl = f.down && !f.world;
}

void TouchSystem::press(Finger& f) {
    f.down = true;
    // The start counts and not the present place, since an echo that proves meant may have moved
    // on by now.
    Vec2 at = f.touch.start;
    if (auto control = controlAt(at, takesTouch)) {
        // The walk goes on to the root, so of several lists that catch the press the outermost
        // gets it. Being claimed, it is not offered to lists again.
        for (auto o = control; o; o = o->parent())
            o->each([&](Behaviour& b) {
                if (auto list = dynamic_cast<TakesDrags*>(&b); list && b.active() && list->catches()) {
                    control = o;
                    f.claimed = true;
                }
            });
        take(f, control);
        return;
    }
    f.world = true;
    auto pick = pickWorld(at);
    f.camera = Camera::main();
    if (pick.object) {
        f.depth = pick.world;
        // The first camera that shows the object's layer is used for the whole press; the main one
        // serves when nothing was hit or none shows it.
        for (auto c : Camera::all())
            if (c->layers >> pick.object->layer() & 1) {
                f.camera = c;
                break;
            }
    }
    f.under = touchable(pick.object);
    take(f, f.under.get());
}

void TouchSystem::take(Finger& f, Object* target) {
    f.touch.target = target;
    // Needs the target set just before, as a control's world point lies on the plane of that
    // target.
    place(f);
    if (!target) return;
    f.targetStart = target->worldPosition();
    tell(target, [&](Behaviour& b) { b.onPress(f.touch); });
}

/// Where the finger is in the world, on the plane across the view through the touched point.
void TouchSystem::place(Finger& f) {
    f.touch.time = Time::real - f.downAt;
    if (!f.world) {
        f.touch.world = f.touch.position;
        if (auto target = f.touch.target.get())
            f.touch.world = target->world() * Vec3(toLocal(*target, f.touch.position));
    } else if (auto camera = f.camera.get()) {
        Vec3 forward = camera->ray(stage().screen() / 2).direction;
        auto ray = camera->ray(f.touch.position);
        float slope = dot(ray.direction, forward);
        // Dividing by the slope keeps the depth the same across the view: for a point 10 ahead and
        // a slope of 0.8 the ray is followed for 12.5. A ray almost along the plane leaves the
        // last point as it was.
        if (std::fabs(slope) > 1e-6f)
            f.touch.world = ray.origin + ray.direction * (dot(f.depth - ray.origin, forward) / slope);
    }
}

void TouchSystem::tellMoves(Finger& f) {
    // Done for a resting finger too, because its time runs on and the camera may move.
    place(f);
    if (!std::exchange(f.moved, false)) return;
    if (!f.claimed && !f.world) offerToLists(f);
    if (f.world && f.plain && distance(f.touch.position, f.touch.start) >= swipeStart) swipe(f);
    tell(f.touch.target.get(), [&](Behaviour& b) { b.onDrag(f.touch); });
}

void TouchSystem::offerToLists(Finger& f) {
    Vec2 way = f.touch.position - f.touch.start;
    if (way.length() < dragStart) return;
    // The search starts at the target and goes up, so the innermost list that wants this direction
    // wins. If that is a parent, the old target hears onCancel before the list hears onPress.
    for (auto o = f.touch.target.get(); o; o = o->parent()) {
        bool wants = false;
        o->each([&](Behaviour& b) {
            if (auto list = dynamic_cast<TakesDrags*>(&b)) wants |= b.active() && list->takesDrag(way);
        });
        if (!wants) continue;
        f.claimed = true;
        if (o == f.touch.target.get()) return;
        tell(f.touch.target.get(), [&](Behaviour& b) { b.onCancel(f.touch); });
        if (o->active()) take(f, o);
        return;
    }
}

void TouchSystem::swipe(Finger& f) {
    // Allows one swipe for each press, and no tap after it.
    f.plain = false;
    Vec2 way = f.touch.position - f.touch.start;
    // Keeps the speed finite when press and swipe fall into one frame: 60 units in no time count
    // as 3600 a second.
    float seconds = std::max(static_cast<float>(f.touch.time), 1.0f / 60);
    Swipe s{f.touch.start, f.touch.position, way / seconds, directionOf(way), straightOf(way), f.under};
    tellGestures([&](Behaviour& b) { b.onSwipe(s); });
}

/// The target moved along with the finger: that was a drag, not a press.
bool TouchSystem::carried(const Finger& f) const {
    auto target = f.touch.target.get();
    return target && distance(f.touch.position, f.touch.start) > dragStart &&
           distance(target->worldPosition(), f.targetStart) > 1e-3f;
}

void TouchSystem::release(Finger& f) {
    // The last move must be told before the release, and it may still hand the finger to a list,
    // so the target is read only afterwards.
    tellMoves(f);
    Ref<Object> target = f.touch.target;
    bool dragged = distance(f.touch.position, f.touch.start) > dragStart;
    bool clicked = false;
    if (target) {
        // A short tap counts even if the target has slipped away from under the finger. A longer
        // or wider press clicks only when it ends on the target.
        bool quick = !dragged && f.touch.time <= tapTime;
        bool inside = quick || topmost(f.touch.position) == target.get();
        clicked = inside && !carried(f);
    }
    // Cleared before the handlers run: if one of them leaves the scene, cancel() finds nothing to
    // do and sends no onCancel after the release.
    f.down = false;
    // Noted before the click, which may well remove the control; isEcho() compares with it later.
    if (clicked && !f.claimed && isControl(*target)) inputState().lastTap = {target, f.touch.start, Time::real};
    tell(target.get(), [&](Behaviour& b) { b.onRelease(f.touch); });
    if (clicked) tell(target.get(), [&](Behaviour& b) { b.onClick(f.touch); });
    if (f.world && f.plain && f.touch.time <= tapTime) tellGestures([&](Behaviour& b) { b.onTap(f.touch); });
}

void TouchSystem::cancel(Finger& f) {
    f.echo = false;
    if (!std::exchange(f.down, false)) return;
    // Unlike tell(), this does not ask active(), so a behaviour that was switched off meanwhile
    // can drop its press as well.
    if (auto target = f.touch.target.get()) target->each([&](Behaviour& b) { b.onCancel(f.touch); });
    f.touch.target = nullptr;
}

void TouchSystem::pinch() {
    Finger* two[2]{};
    int count = 0;
    for (auto& f : fingers)
        if (f.down && f.world && count < 2) two[count++] = &f;
    if (count < 2) {
        pinched = {};
        return;
    }
    Vec2 apart = two[1]->touch.position - two[0]->touch.position;
    // A new pair starts with equal distances, so the first frame brings no jump in scale or angle.
    if (pinched.first != two[0] || pinched.second != two[1]) pinched = {two[0], two[1], apart, apart};
    Vec2 before = std::exchange(pinched.before, apart);
    if (before == apart) return;
    Vec2 centre = (two[0]->touch.position + two[1]->touch.position) / 2;
    float scale = apart.length() / std::max(before.length(), 1.0f);
    // Takes the short way round: from 179 to -179 degrees is a turn of 2, not of -358.
    float degrees = std::remainder(angleOf(apart) - angleOf(before), 360.0f);
    bool real = distance(apart, pinched.start) > dragStart;  // thumbs that merely tap in turn stay taps
    tellGestures([&](Behaviour& b) {
        // The fingers lose their tap and swipe only if some behaviour listens for pinches.
        if (!(b.uses & Behaviour::UsesPinch)) return;
        if (real) two[0]->plain = two[1]->plain = false;
        b.onPinch(centre, scale, degrees);
    });
}

void TouchSystem::handleKeys() {
    auto& state = inputState();
    for (auto& event : std::exchange(state.keyEvents, {})) {
        auto typing = state.typing.get();
        if (typing && !typing->active()) typing = nullptr;
        if (event.key == Key::None) {
            if (typing) typing->onTyped(event.text);
            continue;
        }
        // Two presses of Escape within 0.4 seconds go back once. One that the typing target used
        // counts too: after it at 5.0, a press at 5.3 does not go back.
        const bool goesBack = event.key == Key::Escape && event.down && Time::real >= state.lastBack + echoTime;
        if (event.down && typing && typing->onTypingKey(event.key)) {
            if (goesBack) state.lastBack = Time::real;
            continue;
        }
        auto& bits = state.keys[static_cast<size_t>(event.key)];
        bool repeated = event.down && (bits & InputState::Held);
        // Keys that repeat while held stop here, but the typing target has been offered them
        // above.
        if (repeated) continue;
        if (event.down) bits |= InputState::Held | InputState::Pressed;
        else bits = static_cast<uint8_t>((bits & ~InputState::Held) | InputState::Released);
        stage().pressKey(event.key, event.down);
        if (!goesBack) continue;
        state.lastBack = Time::real;
        stage().pressBack();
    }
}

void TouchSystem::sceneLeft() {
    for (auto& f : fingers) cancel(f);  // objects that survive the scene must not stay pressed
    pinched = {};
    inputState().tiltAsked = false;
}

}  // namespace engine
