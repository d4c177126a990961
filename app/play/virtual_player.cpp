/*
 * Turns what a player wants to do into touches, keys and frames on a clock of its own. `frame` is
 * the centre of it: it moves drags on, ends keys whose time is up, lets the hands act, runs the
 * game and only then advances `time`. Waiting, tapping and dragging come down to calling it again
 * and again, so what `startDrag` or `holdKey` began goes on while another method waits. Points are
 * kept counted from the top and are turned over in `feed` on their way to the hands.
 */
#include "app/play/virtual_player.h"

#include <thread>

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/data/date_time.h"
#include "engine/data/json.h"
#include "engine/data/wall_clock.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "engine/scene/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/web/web_view.h"

namespace app {

using namespace engine;

static constexpr double patienceForPages = 30;  // a busy machine takes its time over one

VirtualPlayer::VirtualPlayer(Vec2 screen) : runFrame([] { stage().runFrame(); }) {
    startEngine();
    stage().setScreen(screen);
}

void VirtualPlayer::frame() {
    for (int finger = 0; finger < Input::maxFingers; ++finger) moveOn(finger);
    std::erase_if(keys, [this](const HeldKey& held) {
        if (time >= held.until) hands.key(held.code, false);
        return time >= held.until;
    });
    hands.frame();
    wallClock().set(wallClock().utcNow() + TimeSpan::fromSeconds(1.0 / Time::frameRate));
    runFrame();
    time += 1.0 / Time::frameRate;
    // The clock runs ahead of the world: an answer that would take a moment on a phone comes in time here too.
    if (http().underWay()) http().waitIdle(0.5f);
    // Web pages live by the real clock.
    if (WebView::anyOpen()) std::this_thread::sleep_for(std::chrono::duration<double>(1.0 / Time::frameRate));
    if (afterFrame) afterFrame();
}

void VirtualPlayer::wait(double seconds) {
    // Many small additions leave `time` a hair off; without the 1e-6 a wait of 0.5 s at 60 frames
    // a second could take 31 frames instead of 30. Zero or negative seconds pass no frame.
    for (double end = time + seconds - 1e-6; time < end;) frame();
}

bool VirtualPlayer::waitFor(const std::function<bool()>& holds, double seconds) {
    for (double end = time + seconds; !holds(); frame())
        if (time >= end) return false;
    return true;
}

// Its own inverse, so it serves both ways: on a screen 1920 high, 100 becomes 1820 and 1820
// becomes 100.
Vec2 VirtualPlayer::fromTop(Vec2 p) const { return {p.x, stage().screen().y - p.y}; }

// Looks only at `visibleTexts`: asking web pages too would need frames to pass.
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
        // Shared with the callback, which may still be called after the wait below has given up.
        // Frames pass in that wait, so the page can be gone afterwards; hence the checks of
        // `page`.
        auto answer = std::make_shared<std::optional<std::string>>();
        page->run(script, [answer](const std::string& json) { *answer = json; });
        waitFor([&] { return answer->has_value() || !page; }, patienceForPages);
        for (auto& t : Json::parse(answer->value_or("")).value_or(Json()).items()) {
            if (!page) break;
            Rect box = page->onScreen({t[1].toFloat(), t[2].toFloat(), t[3].toFloat(), t[4].toFloat()});
            // A text counts only where a touch on its middle would reach the page itself, not
            // something that lies over it.
            if (controlAt(box.centre(), takesTouch) == &page->object())
                texts.push_back({t[0].text(), box, page->object()});
        }
    }
    return texts;
}

// The 3 s count from the last look at which a web page was active: if one closes after 10 s, the
// search ends at about 13 s. With a page that stays, it ends about 30 s after the start.
bool VirtualPlayer::tap(std::string_view text) {
    constexpr double patience = 3;
    const double begun = time;
    for (double since = time;; frame()) {
        auto all = allTexts();
        if (auto found = findText(all, text)) return tapAt(fromTop(found->box.centre())), true;
        // Nothing tells that a page is on its way to the next.
        if (std::ranges::any_of(stage().all<WebView>(), [](auto& page) { return page && page->active(); }))
            since = time;
        if (time >= since + patience || time >= begun + patienceForPages) return false;
    }
}

Vec2 VirtualPlayer::at(const Object& object, Vec3 local) const {
    const Canvas* canvas = object.findAbove<Canvas>();
    const Vec3 place = object.world() * local;
    return canvas && canvas->onScreen ? fromTop(place.xy()) : inWorld(place);
}

Vec2 VirtualPlayer::inWorld(Vec3 place) const {
    if (!Camera::main()) throw std::runtime_error("the scene has no camera");
    return fromTop(Camera::main()->toScreen(place));
}

void VirtualPlayer::feed(TouchEvent::Kind kind, int index) { hands.touch({kind, index, fromTop(fingers[index].at)}); }

float VirtualPlayer::late() const { return static_cast<float>(hands.late()) * Time::scale; }

void VirtualPlayer::touch(Vec2 point, int finger) {
    if (!fingers.at(finger).down) wait(thinks);
    const bool wasDown = std::exchange(fingers[finger].down, true);
    fingers[finger].at = point;
    feed(wasDown ? TouchEvent::Move : TouchEvent::Down, finger);
}

void VirtualPlayer::lift(int finger) {
    if (fingers.at(finger).down) feed(TouchEvent::Up, finger);
    // Cleared after the event, because `feed` reads the finger's place; this also ends its drag.
    fingers[finger] = {};
}

void VirtualPlayer::holdHalf(int side) {
    // `2 * thumb - 1` is -1 for thumb 0 and 1 for thumb 1, so side 0 matches neither and lifts
    // both. A thumb that is down already isn't pressed anew.
    for (int thumb : {0, 1})
        if (side != 2 * thumb - 1) lift(thumb);
        else if (!fingers[thumb].down) touch({thumb == 0 ? 220.0f : 860.0f, 1500}, thumb);
}

void VirtualPlayer::letGo() {
    for (int finger = 0; finger < Input::maxFingers; ++finger) lift(finger);
    for (const HeldKey& held : std::exchange(keys, {})) hands.key(held.code, false);
}

int VirtualPlayer::freeFinger() const {
    return static_cast<int>(std::ranges::find(fingers, false, &Finger::down) - fingers.begin());
}

void VirtualPlayer::tapAt(Vec2 point, int times) {
    const int finger = freeFinger();
    wait(thinks);
    for (; times > 0; --times) {
        // Set by hand instead of through `touch`, which would think again before each tap.
        fingers[finger] = {true, point};
        feed(TouchEvent::Down, finger);
        for (int i = 0; i < 4; ++i) frame();
        lift(finger);
        if (times > 1) wait(0.18);
    }
    settle();
}

void VirtualPlayer::settle() {
    do frame();
    while (hands.busy());
}

int VirtualPlayer::startDrag(const std::vector<Vec2>& points, double seconds) {
    const int finger = freeFinger();
    touch(points.at(0), finger);
    fingers[finger].way = points;
    // Read after `touch`, so the pause for thinking isn't counted; the added frame leaves the
    // press one to itself before the finger moves.
    fingers[finger].began = time + 1.0 / Time::frameRate;
    fingers[finger].seconds = seconds;
    return finger;
}

// A drag has a frame for its press, one at its end, and one for its release.
void VirtualPlayer::moveOn(int index) {
    Finger& finger = fingers[index];
    const std::vector<Vec2>& points = finger.way;
    if (points.empty() || time < finger.began) return;
    if (finger.arrived) return lift(index);
    finger.arrived = time >= finger.began + finger.seconds || points.size() == 1;
    if (finger.arrived) return touch(points.back(), index);

    // `reached[i]` is the length of the way up to point i. The least length of 1e-3 keeps the
    // division below from being by zero when two points coincide, as in `hold`.
    std::vector<float> reached{0};
    for (size_t i = 1; i < points.size(); ++i)
        reached.push_back(reached.back() + std::max(distance(points[i - 1], points[i]), 1e-3f));
    // With legs of 300 and 100 and half of the time gone, the way is 200: two thirds along the
    // first leg.
    const float way = static_cast<float>((time - finger.began) / finger.seconds) * reached.back();
    size_t i = 1;
    while (i + 1 < reached.size() && reached[i] < way) ++i;
    touch(mix(points[i - 1], points[i], clamp01((way - reached[i - 1]) / (reached[i] - reached[i - 1]))), index);
}

void VirtualPlayer::drag(const std::vector<Vec2>& points, double seconds) {
    for (const int finger = startDrag(points, seconds); fingers[finger].down || hands.busy();) frame();
}

void VirtualPlayer::swipe(Direction direction) {
    const Vec2 from = middle() + Vec2{0, 200};
    drag({from, from + Vec2{240, 0}.rotated(-45.0f * static_cast<float>(direction))}, 0.05);
}

bool VirtualPlayer::holdKey(std::string_view name, double seconds) {
    const Key::Code code = Key::named(name);
    if (code == Key::None) return false;
    hands.key(code, true);
    // `frame` drops keys before it runs the game, so a key held for 0 s would be gone before a
    // frame saw it.
    keys.push_back({code, time + std::max(seconds, 1e-3)});
    return true;
}

bool VirtualPlayer::key(std::string_view name) {
    if (!holdKey(name, 0)) return false;
    // The first frame has the key down, the second lets it go.
    frame();
    frame();
    return true;
}

void VirtualPlayer::tilt(Vec2 towards) {
    // The third part makes the length 1: 0.6 sideways leaves -0.8, and lying flat gives -1. Where
    // `towards` is longer than 1, it is 0.
    hands.tilt({towards.x, towards.y, -std::sqrt(std::max(0.0f, 1 - towards.x * towards.x - towards.y * towards.y))});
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
