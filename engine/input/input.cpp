/*
 * Gathers touches, keys, text, tilt and wheel turns in one shared InputState and answers questions
 * about the current frame from it. Touches, keys and text only join queues here, so the queries do
 * not show them until they have been handled. beginFrame must run before that handling, as it
 * clears what lasted one frame.
 */
#include "engine/input/input.h"

#include "engine/core/time.h"
#include "engine/input/input_state.h"
#include "engine/input/touch_system.h"
#include "engine/ui/hit.h"

namespace engine {

InputState& inputState() {
    static InputState state;
    return state;
}

void InputState::beginFrame() {
    for (auto& f : fingers) {
        f.pressed = f.released = false;
        // `held` is already false for a finger that let go in the last frame. Dropping the mark
        // only now lets overControl still see it in the frame of the release.
        f.onControl &= f.held;
        // delta measures from here, so it covers the moves handled after this point.
        f.before = f.position;
    }
    // Pressed and Released last one frame; only Held carries over.
    for (auto& k : keys) k &= Held;
    // Notches fed after this count for the next frame.
    wheel = std::exchange(wheelFed, 0);
}

Key::Code Key::named(std::string_view name) {
    static constexpr std::pair<std::string_view, Code> names[]{{"left", Left},
                                                               {"right", Right},
                                                               {"up", Up},
                                                               {"down", Down},
                                                               {"space", Space},
                                                               {"enter", Enter},
                                                               {"escape", Escape},
                                                               {"back", Escape},
                                                               {"backspace", Backspace},
                                                               {"delete", Delete},
                                                               {"tab", Tab},
                                                               {"home", Home},
                                                               {"end", End},
                                                               {"shift", Shift},
                                                               {"control", Control},
                                                               {"alt", Alt},
                                                               {"right-button", RightButton}};
    for (auto& [known, key] : names)
        if (known == name) return key;
    // A single printable ASCII character is its own code, with letters in lower case: "A" and "a"
    // both give 97. Other unknown names give None, which Input::key drops.
    if (name.size() == 1 && name[0] > ' ' && name[0] < Delete)
        return static_cast<Code>(name[0] >= 'A' && name[0] <= 'Z' ? name[0] - 'A' + 'a' : name[0]);
    return None;
}

void Input::feed(const TouchEvent& event) {
    if (event.finger >= 0 && event.finger < maxFingers) inputState().touches.push_back(event);
}
void Input::key(Key::Code key, bool down) {
    if (key > Key::None && key < Key::Count) inputState().keyEvents.push_back({key, down, {}});
}
// Text shares the queue with the keys, so typing and key presses keep their order. Key::None marks
// an entry as text.
void Input::type(std::string_view text) {
    if (!text.empty()) inputState().keyEvents.push_back({Key::None, true, std::string(text)});
}
void Input::feedTilt(Vec3 gravity) { inputState().tilt = gravity; }
void Input::feedWheel(float notches) { inputState().wheelFed += notches; }

// An index out of range gets a default finger that nothing writes to, so the queries need no
// checks of their own.
static const InputState::Finger& fingerOf(int finger) {
    static const InputState::Finger none;
    return finger >= 0 && finger < Input::maxFingers ? inputState().fingers[static_cast<size_t>(finger)] : none;
}
bool Input::pressed(int finger) { return fingerOf(finger).pressed; }
bool Input::held(int finger) { return fingerOf(finger).held; }
bool Input::released(int finger) { return fingerOf(finger).released; }
Vec2 Input::position(int finger) { return fingerOf(finger).position; }
Vec2 Input::delta(int finger) { return fingerOf(finger).position - fingerOf(finger).before; }
int Input::fingers() {
    auto& all = inputState().fingers;
    return static_cast<int>(std::count_if(all.begin(), all.end(), [](auto& f) { return f.held; }));
}
bool Input::overControl(int finger) {
    auto& f = fingerOf(finger);
    return f.onControl || controlAt(f.position, takesTouch);
}

// Codes out of range have no bits set, so a key named by an unknown word is never down.
static uint8_t bitsOf(Key::Code key) {
    return key > Key::None && key < Key::Count ? inputState().keys[static_cast<size_t>(key)] : uint8_t{0};
}
bool Input::pressed(Key::Code key) { return bitsOf(key) & InputState::Pressed; }
bool Input::held(Key::Code key) { return bitsOf(key) & InputState::Held; }
bool Input::released(Key::Code key) { return bitsOf(key) & InputState::Released; }

// Opposite directions cancel out: Left with "d" held gives 0. The letters must be lower case, as
// Key::named makes them.
static int axis(Key::Code less, char lessLetter, Key::Code more, char moreLetter) {
    auto on = [](Key::Code key, char letter) {
        return Input::held(key) || Input::held(static_cast<Key::Code>(letter));
    };
    return (on(more, moreLetter) ? 1 : 0) - (on(less, lessLetter) ? 1 : 0);
}
int Input::horizontal() { return axis(Key::Left, 'a', Key::Right, 'd'); }
int Input::vertical() { return axis(Key::Down, 's', Key::Up, 'w'); }

bool Input::anyPress() {
    auto& s = inputState();
    return std::any_of(s.fingers.begin(), s.fingers.end(), [](auto& f) { return f.pressed; }) ||
           std::any_of(s.keys.begin(), s.keys.end(), [](uint8_t k) { return k & InputState::Pressed; });
}

// Asking has an effect: it sets tiltAsked, which stays set until a reset.
Vec3 Input::tilt() {
    inputState().tiltAsked = true;
    return inputState().tilt;
}
float Input::wheel() { return inputState().wheel; }

void Input::setTyping(TypingTarget* target) { inputState().typing = target; }
TypingTarget* Input::typing() { return inputState().typing.get(); }
// Copies the last tap and sets its time to the moment the rest ends, on the Time::real clock. A
// further call replaces the earlier rest.
void Input::restTapped(double seconds) {
    InputState& state = inputState();
    state.resting = state.lastTap;
    state.resting.time = Time::real + seconds;
}
// Moves the last tap back in time, so that half of its echo time counts as gone. Each call moves
// it again, so call it once per tap.
void Input::expectTaps() { inputState().lastTap.time -= TouchSystem::echoTime / 2; }
// Replaces the whole state, so the typing target, the tilt and the noted taps go as well.
void Input::reset() { inputState() = {}; }

}  // namespace engine
