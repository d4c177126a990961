#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/ui/visible_texts.h"

namespace app {

/// A player on the virtual clock: the same touches as a finger's, as fast as the machine can run the frames.
/// Points are as read off a picture: 1080 units across, counted from the upper left corner.
class VirtualPlayer {
public:
    /// Starts the engine's parts when nothing has yet. `ticking` runs a frame; by default without drawing.
    explicit VirtualPlayer(engine::Vec2 screen = {1080, 1920});

    double now() const { return time; }
    void frame();
    void wait(double seconds);
    /// Plays on until it holds; false when it didn't within so many seconds.
    bool waitFor(const std::function<bool()>& holds, double seconds = 5);

    bool sees(std::string_view text) const;
    /// Taps the control that shows the text, waiting for it for up to 3 s; false when it didn't come.
    bool tap(std::string_view text);
    void tapAt(engine::Vec2 point);
    void drag(const std::vector<engine::Vec2>& points, double seconds = 0.3);
    void hold(engine::Vec2 point, double seconds) { drag({point, point}, seconds); }
    bool key(std::string_view name);

    /// All visible texts with their places, a line each.
    std::string texts();

    std::function<void()> runFrame;  ///< in place of a frame without drawing

private:
    double time = 0;
    engine::Vec2 fromTop(engine::Vec2 p) const;
    std::vector<engine::VisibleText> allTexts();  ///< those of web pages too, which takes a moment
};

}  // namespace app
