#include "app/play/virtual_player.h"

#include <thread>

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/data/date_time.h"
#include "engine/data/json.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/scene/stage.h"
#include "engine/ui/hit.h"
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

std::vector<VisibleText> VirtualPlayer::allTexts() {
    constexpr const char* script = R"js((() => {
        const list = [], walk = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT), range = document.createRange();
        const add = (text, b) => { if (text.trim() && b.width && b.top >= 0 && b.bottom <= innerHeight) list.push([text, b.x, b.y, b.width, b.height]); };
        while (walk.nextNode()) { range.selectNodeContents(walk.currentNode); add(walk.currentNode.data, range.getBoundingClientRect()); }
        for (const i of document.querySelectorAll('input')) add(i.value || i.placeholder, i.getBoundingClientRect());
        return list;
    })())js";
    auto texts = visibleTexts();
    for (Ref<WebView> page : stage().all<WebView>()) {
        if (!page || !page->active() || page->loading()) continue;
        auto answer = std::make_shared<std::optional<std::string>>();
        page->run(script, [answer](const std::string& json) { *answer = json; });
        waitFor([&] { return answer->has_value(); }, 2);
        for (auto& t : Json::parse(answer->value_or("")).value_or(Json()).items()) {
            if (!page) break;
            Rect box = page->onScreen({t[1].toFloat(), t[2].toFloat(), t[3].toFloat(), t[4].toFloat()});
            if (controlAt(box.centre(), takesTouch) == &page->object())
                texts.push_back({t[0].text(), box, page->object()});
        }
    }
    return texts;
}

bool VirtualPlayer::tap(std::string_view text) {
    constexpr double patience = 3, forPages = 30;  // a busy machine takes its time over a page
    for (double start = time;; frame()) {
        auto all = allTexts();
        if (auto found = findText(all, text)) return tapAt(fromTop(found->box.centre())), true;
        bool loading = std::ranges::any_of(stage().all<WebView>(),
                                           [](auto& page) { return page && page->active() && page->loading(); });
        if (time >= start + (loading ? forPages : patience)) return false;
    }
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

std::string VirtualPlayer::texts() {
    std::string out;
    for (auto& t : allTexts()) {
        Vec2 top = fromTop({t.box.x, t.box.top()});
        out += concat(static_cast<int>(top.x), ',', static_cast<int>(top.y), ' ', static_cast<int>(t.box.w), 'x',
                      static_cast<int>(t.box.h), "  ", t.text, '\n');
    }
    return out;
}

}  // namespace app
