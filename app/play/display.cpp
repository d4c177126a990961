/*
 * Advances the stage on an offscreen device, draws a choice of its frames and books the processor
 * time of logic and drawing apart. runFrame is the timed way and runFrameCheaply the untimed one
 * for long play; both count undrawn frames in the same field.
 */
#include "app/play/display.h"

#include <ctime>
#include <thread>

#include "app/play/game_player.h"
#include "engine/core/time.h"

namespace app {

using namespace engine;

namespace {

// Processor time, which other work on the machine doesn't lengthen.
double milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}
double ownTime() { return milliseconds(CLOCK_THREAD_CPUTIME_ID); }

// With that of the renderer's threads, which share the pixels out among all cores.
double drawingTime() {
    static const double cores = std::max(1u, std::thread::hardware_concurrency());
    const double own = ownTime();
    // With 10 ms of its own, 90 ms for the whole process and 8 cores: 10 + 80 / 8 = 20 ms.
    return own + (milliseconds(CLOCK_PROCESS_CPUTIME_ID) - own) / cores;
}

}  // namespace

double FrameTimes::at(double share) const {
    if (all.empty()) return 0;
    std::vector<double> sorted = all;
    std::ranges::sort(sorted);
    // `share` must lie within 0 and 1. The index is rounded down: 0.5 of 10 frames gives 4, the
    // fifth smallest.
    return sorted[static_cast<size_t>(share * static_cast<double>(sorted.size() - 1))];
}

Display::Display(int width, int height, bool smooth)
    : device({.width = width, .height = height, .offscreen = true, .vsync = false, .smooth = smooth}) {}

void Display::draw() { stage().draw(renderer); }
void Display::show() { draw(), device.present(); }

void Display::runFrameCheaply() {
    stage().runFrame();
    // The gap stays at 60 frames up to frame 1200, then grows: at frame 6000 it is 300.
    const bool due = ++undrawn >= std::max(60, ++frames / 20);
    if (!scenesSeen.insert(&scenes::current()).second && !due) return;
    show();
    undrawn = 0;
}

void Display::runFrameAsWindow() {
    renderer.onlyChanges = true;
    stage().runFrame(&renderer);
    if (renderer.hasDrawn()) device.present();
}

void Display::runFrame() {
    if (drawsEvery == 0) return stage().runFrame();
    device.open();
    const double start = ownTime();
    stage().runFrame();
    const double thought = ownTime() - start;
    // A scene clock that has gone back means that another scene was loaded.
    const bool newScene = sceneAge < 0 || Time::sinceSceneLoad < sceneAge;
    sceneAge = Time::sinceSceneLoad;
    const bool drawn = newScene || ++undrawn >= drawsEvery;
    if (drawn) {
        const double before = drawingTime();
        show();
        lastDrawing = drawingTime() - before;
        undrawn = 0;
    }

    // Resets lastDrawing, so that the costly first picture isn't charged to the undrawn frames
    // that follow. Those otherwise add the latest drawing time to `worst`, as if each had been
    // drawn.
    if (newScene) return first.all.push_back(thought + std::exchange(lastDrawing, 0));
    worst = std::max(worst, thought + lastDrawing);
    if (timesOnlyPlay && !inPlay()) return;
    logic.all.push_back(thought);
    if (drawn) drawing.all.push_back(lastDrawing);
}

}  // namespace app
