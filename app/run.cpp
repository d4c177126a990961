#include "app/run.h"

#include <SDL.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>

#include "app/first_touch.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/draw/renderer.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/input/sdl_input.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/front/web_picture.h"

namespace app {

using namespace engine;

namespace {

std::filesystem::path settingsFile() {
    std::filesystem::path folder;
    if (auto data = std::getenv("XDG_DATA_HOME"); data && *data) folder = data;
    else if (auto home = std::getenv("HOME")) folder = std::filesystem::path(home) / ".local/share";
    return folder / "orchard" / "settings.db";
}

class Window {
public:
    Window() : device({.title = "果园"}), renderer(device) { renderer.onlyChanges = true; }
    int run(const std::string& scene, bool check);

private:
    Device device;
    Renderer renderer;
    bool open = true, paused = false;

    void fitScreen();
    void pause(bool on);
    void handle(const SDL_Event& event);
    void listen(double seconds);
    Vec2 size() const;
};

Vec2 Window::size() const {
    int w, h;
    SDL_GetWindowSize(device.window(), &w, &h);
    return {static_cast<float>(w), static_cast<float>(h)};
}

void Window::fitScreen() {
    if (Vec2 s = size(); s.x > 0 && s.y > 0) stage().setScreen({1080, 1080 * s.y / s.x});
}

void Window::pause(bool on) {
    if (std::exchange(paused, on) == on) return;
    // Nobody tells of a finger that is lifted meanwhile.
    for (int finger = 0; on && finger < Input::maxFingers; ++finger)
        Input::feed({TouchEvent::Cancel, finger, Input::position(finger)});
    stage().pauseApp(on);
    sounds().pauseAll(on);
    if (on) settings().save();  // a phone may end what is in the background without a word
}

void Window::handle(const SDL_Event& e) {
    if (e.type != SDL_SENSORUPDATE) renderer.wake();  // a phone in the hand is never still
    switch (e.type) {
        case SDL_QUIT: open = false; break;
        case SDL_WINDOWEVENT:
            if (e.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) fitScreen();
            if (e.window.event == SDL_WINDOWEVENT_MINIMIZED) pause(true);
            if (e.window.event == SDL_WINDOWEVENT_RESTORED) pause(false);
            break;
        case SDL_AUDIODEVICEREMOVED:
            if (e.adevice.iscapture || e.adevice.which == 0) break;  // not the one in use
            sounds().closeDevice();
            [[fallthrough]];
        case SDL_AUDIODEVICEADDED: sounds().openDevice(); break;
        case SDL_APP_WILLENTERBACKGROUND: pause(true); break;
        case SDL_APP_DIDENTERFOREGROUND: pause(false); break;
        default: break;
    }
    feedSdl(e, size());
}

/// Handles what the player does, and waits for it until the next frame is due.
void Window::listen(double seconds) {
    SDL_Event event;
    const bool waits = paused || seconds > 0;
    if (waits && !SDL_WaitEventTimeout(&event, paused ? -1 : static_cast<int>(std::ceil(seconds * 1000)))) return;
    if (waits) handle(event);
    while (SDL_PollEvent(&event)) handle(event);
}

int Window::run(const std::string& scene, bool check) {
    if (!device.open()) return 1;
    fitScreen();
    if (!scenes::load(scene)) return 1;

    // Logic runs at its own rate; a slow display skips pictures, a fast one shows some twice.
    auto ticks = [] {
        return static_cast<double>(SDL_GetPerformanceCounter()) / static_cast<double>(SDL_GetPerformanceFrequency());
    };
    double last = ticks(), owed = 0;
    bool heard = check;
    FirstTouch touch;
    while (open && !quitting()) {
        const double length = 1.0 / Time::frameRate;
        listen(length * 0.5 - owed - (ticks() - last));
        runTiltSensor();
        const double now = ticks();
        owed = std::min(owed + now - last, 0.1);
        last = now;
        if (paused || owed < length * 0.5) continue;
        while (owed >= length * 1.5) {
            stage().runFrame();
            owed -= length;
        }
        stage().runFrame(&renderer);
        owed -= length;
        if (renderer.hasDrawn()) device.present();
        if (auto answer = check ? touch.step(size()) : FirstTouch::Waiting; answer != FirstTouch::Waiting)
            return answer == FirstTouch::Answered ? 0 : 1;
        if (!std::exchange(heard, true)) sounds().openDevice();  // after the first picture: it may take a while
    }
    pause(true);  // what a run has reached is kept as when the phone ends the app
    sounds().closeDevice();
    return 0;
}

}  // namespace

int run(const std::string& scene, bool check) {
    startEngine({.settings = settingsFile()});
    Tovani::keepWebPicturesIn(settingsFile().parent_path() / "pictures");
    engine::dice().seed(SDL_GetPerformanceCounter());
    return Window().run(scene.empty() ? "Start" : scene, check);
}

}  // namespace app
