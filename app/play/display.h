#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/draw/renderer.h"
#include "engine/scene/scenes.h"

namespace app {

/// Milliseconds that frames take on a machine that has nothing else to do.
struct FrameTimes {
    std::vector<double> all;
    double at(double share) const;  ///< 0.5: the usual one; 1: the worst
};

/// A screen without a window, which draws some of the frames and times them.
class Display {
public:
    Display(int width, int height, bool smooth = false);

    int drawsEvery = 0;  ///< frames; 0: none
    void runFrame();     ///< for `VirtualPlayer::runFrame`
    /// In its place for long play, untimed: draws a scene when it first comes, and else ever more rarely.
    void runFrameCheaply();
    void runFrameAsWindow();  ///< as the app does: untimed, and drawn only where something has changed
    void draw();
    void show();  ///< draws, and waits until the picture is complete
    const std::vector<engine::DrawnText>& texts() { return renderer.texts(); }  ///< see there
    engine::Bitmap capture() const { return device.capture(); }

    /// The first frame of a scene builds it and loads what it shows, and is kept apart.
    FrameTimes first, logic, drawing;
    double worst = 0;            ///< of all other frames, logic and drawing together
    bool timesOnlyPlay = false;  ///< `logic` and `drawing` leave out panels and menus

private:
    engine::Device device;
    engine::Renderer renderer{device};
    std::set<const engine::SceneInfo*> scenesSeen;
    int frames = 0, undrawn = 0;
    double sceneAge = -1, lastDrawing = 0;
};

}  // namespace app
