/*
 * Turns one SDL event at a time into calls on Input, and keeps the accelerometer open only while
 * it is wanted. Fingers and the mouse end as the same touch events, in screen units counted from
 * the bottom left. Keys are mapped to the engine's codes, and typed text is passed on as it comes.
 * What has to last from one event to the next, such as finger places and the open sensor, lives in
 * function statics.
 */
#include "engine/input/sdl_input.h"

#include <SDL.h>

#include "engine/input/input_state.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

/// The device's long finger numbers, each at its place for as long as it is down.
int slotOf(SDL_FingerID id, bool down, bool up) {
    static std::array<std::optional<SDL_FingerID>, Input::maxFingers> slots;
    auto slot = std::find(slots.begin(), slots.end(), id);
    // Only a press may claim a free place, the lowest one. Later events must find their number
    // there, and get -1 otherwise.
    if (slot == slots.end() && down) slot = std::find(slots.begin(), slots.end(), std::nullopt);
    if (slot == slots.end()) return -1;
    *slot = up ? std::nullopt : std::optional(id);
    return static_cast<int>(slot - slots.begin());
}

void mouse(TouchEvent::Kind kind, Vec2 at) {
    static bool second = false;
    Input::feed({kind, 0, at});
    // Alt is read only at the press. Letting go of it during a drag therefore still brings the
    // second finger its moves and its release.
    if (kind == TouchEvent::Down) second = SDL_GetModState() & KMOD_ALT;
    if (second) Input::feed({kind, 1, stage().screen() - at});
}

Key::Code keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT: return Key::Shift;
        case SDLK_LCTRL:
        case SDLK_RCTRL: return Key::Control;
        case SDLK_LALT:
        case SDLK_RALT: return Key::Alt;
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_AC_BACK: return Key::Escape;
        default: return code > 0 && code < 128 ? static_cast<Key::Code>(code) : Key::None;
    }
}

}  // namespace

void feedSdl(const SDL_Event& event, Vec2 window) {
    Vec2 screen = stage().screen();
    float unit = window.y / screen.y;  // the screen fills the window's height
    // Window y grows downwards and screen y upwards, hence the swapped difference. With a window
    // of 800 by 600 and a screen 300 high, unit is 2, and the pixel (500, 200) lands 50 right of
    // and 50 above the middle.
    auto point = [&](float x, float y) { return screen / 2 + Vec2{x - window.x / 2, window.y / 2 - y} / unit; };
    auto pixel = [&](int x, int y) { return point(static_cast<float>(x), static_cast<float>(y)); };
    switch (event.type) {
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            auto& f = event.tfinger;
            bool down = event.type == SDL_FINGERDOWN, up = event.type == SDL_FINGERUP;
            auto kind = down ? TouchEvent::Down : up ? TouchEvent::Up : TouchEvent::Move;
            // SDL gives finger positions as fractions from 0 to 1, so they are scaled to the
            // window first.
            Input::feed({kind, slotOf(f.fingerId, down, up), point(f.x * window.x, f.y * window.y)});
            break;
        }
        // A device that also reports its fingers as a mouse is heard once.
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                mouse(event.type == SDL_MOUSEBUTTONDOWN ? TouchEvent::Down : TouchEvent::Up,
                      pixel(event.button.x, event.button.y));
            if (event.button.button == SDL_BUTTON_RIGHT)
                Input::key(Key::RightButton, event.type == SDL_MOUSEBUTTONDOWN);
            break;
        case SDL_MOUSEWHEEL: Input::feedWheel(event.wheel.preciseY); break;
        case SDL_SENSORUPDATE: {
            const float* holding = event.sensor.data;  // what holds the phone up against gravity
            // At rest the sensor reads about 9.8 upwards; the division makes that a vector of
            // length 1 pointing down.
            Input::feedTilt(Vec3{holding[0], holding[1], holding[2]} / -SDL_STANDARD_GRAVITY);
            break;
        }
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID) mouse(TouchEvent::Move, pixel(event.motion.x, event.motion.y));
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: Input::key(keyOf(event.key.keysym.sym), event.type == SDL_KEYDOWN); break;
        case SDL_TEXTINPUT: Input::type(event.text.text); break;
        default: break;
    }
}

void runTiltSensor() {
    static bool running = false;
    static SDL_Sensor* sensor = nullptr;
    // Goes on only when the wish has changed. A sensor that fails to open is therefore not tried
    // again until the wish has gone and come back.
    if (std::exchange(running, inputState().tiltAsked) == inputState().tiltAsked) return;
    if (sensor) SDL_SensorClose(std::exchange(sensor, nullptr));
    if (!running || (!SDL_WasInit(SDL_INIT_SENSOR) && SDL_InitSubSystem(SDL_INIT_SENSOR) != 0)) return;
    for (int i = 0; i < SDL_NumSensors() && !sensor; ++i)
        if (SDL_SensorGetDeviceType(i) == SDL_SENSOR_ACCEL) sensor = SDL_SensorOpen(i);
}

}  // namespace engine
