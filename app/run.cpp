#include "app/run.h"

#include <SDL.h>

#include <cstdlib>
#include <filesystem>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/draw/renderer.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"

namespace app {

using namespace engine;

namespace {

std::filesystem::path settingsFile() {
    std::filesystem::path folder;
    if (auto data = std::getenv("XDG_DATA_HOME")) folder = data;
    else if (auto home = std::getenv("HOME")) folder = std::filesystem::path(home) / ".local/share";
    return folder / "orchard" / "settings.db";
}

class Window {
public:
    Window() : device({.title = "果园"}), renderer(device) {}
    int run(const std::string& scene);

private:
    Device device;
    Renderer renderer;
    bool open = true;

    void fitScreen();
    void handle(const SDL_Event& event);
    Vec2 fromWindow(float x, float y) const;
    void mouse(TouchEvent::Kind kind, int x, int y);
};

void Window::fitScreen() {
    int w, h;
    SDL_GetWindowSize(device.window(), &w, &h);
    if (w > 0 && h > 0) stage().setScreen({1080, 1080.0f * static_cast<float>(h) / static_cast<float>(w)});
}

Vec2 Window::fromWindow(float x, float y) const {
    Vec2 screen = stage().screen();
    return {x * screen.x, (1 - y) * screen.y};
}

// The mouse is one finger; with Control held, a second one mirrors it through the middle of the screen.
void Window::mouse(TouchEvent::Kind kind, int x, int y) {
    int w, h;
    SDL_GetWindowSize(device.window(), &w, &h);
    float u = static_cast<float>(x) / static_cast<float>(w), v = static_cast<float>(y) / static_cast<float>(h);
    Input::feed({kind, 0, fromWindow(u, v)});
    if (SDL_GetModState() & KMOD_CTRL) Input::feed({kind, 1, fromWindow(1 - u, 1 - v)});
}

Key::Code keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_KP_ENTER: return Key::Enter;
        default: return code > 0 && code < 128 ? static_cast<Key::Code>(code) : Key::None;
    }
}

void Window::handle(const SDL_Event& e) {
    switch (e.type) {
        case SDL_QUIT: open = false; break;
        case SDL_WINDOWEVENT:
            if (e.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) fitScreen();
            break;
        case SDL_APP_WILLENTERBACKGROUND:
        case SDL_APP_DIDENTERFOREGROUND:
            stage().pauseApp(e.type == SDL_APP_WILLENTERBACKGROUND);
            sounds().pauseAll(e.type == SDL_APP_WILLENTERBACKGROUND);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (e.button.which != SDL_TOUCH_MOUSEID && e.button.button == SDL_BUTTON_LEFT)
                mouse(e.type == SDL_MOUSEBUTTONDOWN ? TouchEvent::Down : TouchEvent::Up, e.button.x, e.button.y);
            break;
        case SDL_MOUSEMOTION:
            if (e.motion.which != SDL_TOUCH_MOUSEID && e.motion.state & SDL_BUTTON_LMASK)
                mouse(TouchEvent::Move, e.motion.x, e.motion.y);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            auto kind = e.type == SDL_FINGERDOWN ? TouchEvent::Down : e.type == SDL_FINGERUP ? TouchEvent::Up : TouchEvent::Move;
            Input::feed({kind, static_cast<int>(e.tfinger.fingerId % Input::maxFingers), fromWindow(e.tfinger.x, e.tfinger.y)});
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (auto key = keyOf(e.key.keysym.sym); key != Key::None && !(e.key.repeat && key == Key::Escape))
                Input::key(key, e.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT: Input::type(e.text.text); break;
        default: break;
    }
}

int Window::run(const std::string& scene) {
    if (!device.open()) return 1;
    fitScreen();
    if (!scenes::load(scene)) return 1;

    // Logic runs at its own rate; a slow display skips pictures, a fast one shows some twice.
    auto ticks = [] { return static_cast<double>(SDL_GetPerformanceCounter()) / static_cast<double>(SDL_GetPerformanceFrequency()); };
    double last = ticks(), owed = 0;
    bool heard = false;
    while (open) {
        for (SDL_Event e; SDL_PollEvent(&e);) handle(e);
        double now = ticks(), length = 1.0 / Time::frameRate;
        owed = std::min(owed + now - last, 0.1);
        last = now;
        if (owed < length * 0.5) {
            SDL_Delay(1);
            continue;
        }
        while (owed >= length * 1.5) {
            stage().runFrame();
            owed -= length;
        }
        stage().runFrame(&renderer);
        owed -= length;
        device.present();
        if (!std::exchange(heard, true)) sounds().openDevice();  // after the first picture: it may take a while
    }
    sounds().closeDevice();
    settings().save();
    return 0;
}

}  // namespace

int run(const std::string& scene) {
    startEngine({.settings = settingsFile()});
    return Window().run(scene.empty() ? "2048Main" : scene);
}

}  // namespace app
