#include "app/play/virtual_player.h"

#include <thread>

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/data/date_time.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/scene/stage.h"
#include "engine/ui/visible_texts.h"
#include "engine/web/web_view.h"

namespace app {

using namespace engine;

VirtualPlayer::VirtualPlayer(Vec2 screen) : runFrame([] { stage().runFrame(); }) {
    startEngine();
    stage().setScreen(screen);
}

void VirtualPlayer::frame() {
    wallClock().set(wallClock().utcNow() + TimeSpan::fromSeconds(1.0 / Time::frameRate));
    runFrame();
    time += 1.0 / Time::frameRate;
    // The clock runs ahead of the world: an answer that would take a moment on a phone comes in time here too.
    if (http().underWay()) http().waitIdle(0.5f);
    // Web pages live by the real clock.
    if (WebView::anyOpen()) std::this_thread::sleep_for(std::chrono::duration<double>(1.0 / Time::frameRate));
}

void VirtualPlayer::wait(double seconds) {
    for (double end = time + seconds - 1e-6; time < end;) frame();
}

bool VirtualPlayer::waitFor(const std::function<bool()>& holds, double seconds) {
    for (double end = time + seconds; !holds(); frame())
        if (time >= end) return false;
    return true;
}

Vec2 VirtualPlayer::fromTop(Vec2 p) const { return {p.x, stage().screen().y - p.y}; }

bool VirtualPlayer::sees(std::string_view text) const {
    auto all = visibleTexts();
    return findText(all, text);
}

bool VirtualPlayer::tap(std::string_view text) {
    if (!waitFor([&] { return sees(text); }, 3)) return false;
    auto all = visibleTexts();
    tapAt(fromTop(findText(all, text)->box.centre()));
    return true;
}

void VirtualPlayer::tapAt(Vec2 point) {
    Input::feed({TouchEvent::Down, 0, fromTop(point)});
    for (int i = 0; i < 4; ++i) frame();
    Input::feed({TouchEvent::Up, 0, fromTop(point)});
    frame();
}

void VirtualPlayer::drag(const std::vector<Vec2>& points, double seconds) {
    std::vector<float> reached{0};
    for (size_t i = 1; i < points.size(); ++i)
        reached.push_back(reached.back() + std::max(distance(points[i - 1], points[i]), 1e-3f));
    Input::feed({TouchEvent::Down, 0, fromTop(points[0])});
    frame();
    for (double start = time; time < start + seconds;) {
        float way = static_cast<float>((time - start) / seconds) * reached.back();
        size_t i = 1;
        while (i + 1 < reached.size() && reached[i] < way) ++i;
        float part = clamp01((way - reached[i - 1]) / (reached[i] - reached[i - 1]));
        Input::feed({TouchEvent::Move, 0, fromTop(mix(points[i - 1], points[i], part))});
        frame();
    }
    Input::feed({TouchEvent::Move, 0, fromTop(points.back())});
    frame();
    Input::feed({TouchEvent::Up, 0, fromTop(points.back())});
    frame();
}

bool VirtualPlayer::key(std::string_view name) {
    auto code = Key::named(name);
    if (code == Key::None) return false;
    Input::key(code, true);
    frame();
    Input::key(code, false);
    frame();
    return true;
}

std::string VirtualPlayer::texts() const {
    std::string out;
    for (auto& t : visibleTexts()) {
        Vec2 top = fromTop({t.box.x, t.box.top()});
        out += concat(static_cast<int>(top.x), ',', static_cast<int>(top.y), ' ', static_cast<int>(t.box.w), 'x',
                      static_cast<int>(t.box.h), "  ", t.text, '\n');
    }
    return out;
}

}  // namespace app
