#include "app/play/display.h"

#include <chrono>

#include "app/play/game_player.h"
#include "engine/core/time.h"

namespace app {

using namespace engine;

double FrameTimes::at(double share) const {
    if (all.empty()) return 0;
    std::vector<double> sorted = all;
    std::ranges::sort(sorted);
    return sorted[static_cast<size_t>(share * static_cast<double>(sorted.size() - 1))];
}

Display::Display(int width, int height, bool smooth)
    : device({.width = width, .height = height, .offscreen = true, .vsync = false, .smooth = smooth}) {}

void Display::draw() { stage().draw(renderer); }

void Display::runFrame() {
    if (drawsEvery == 0) return stage().runFrame();
    device.open();
    const auto now = [] {
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
    const double start = now();
    stage().runFrame();
    const double middle = now();
    const bool newScene = sceneAge < 0 || Time::sinceSceneLoad < sceneAge;
    sceneAge = Time::sinceSceneLoad;
    const bool drawn = newScene || ++frames % drawsEvery == 0;
    if (drawn) draw(), device.present();
    const double end = now();

    if (newScene) return first.all.push_back(end - start);
    if (timesOnlyPlay && !inPlay()) return;
    logic.all.push_back(middle - start);
    if (drawn) drawing.all.push_back(end - middle);
}

}  // namespace app
