#include "app/shot/play.h"

#include <iostream>
#include <set>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/draw/renderer.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/ui/visible_texts.h"

namespace app {

using namespace engine;

namespace {

constexpr double patience = 3;     // seconds of play that a tap waits for its text
constexpr int stuckAfter = 1500;   // random touches that change nothing

class Player {
public:
    explicit Player(const Script& script)
        : script(script), device({.width = script.width, .height = script.height, .offscreen = true, .vsync = false}),
          renderer(device) {
        stage().setScreen({1080, 1080.0f * static_cast<float>(script.height) / static_cast<float>(script.width)});
    }

    int run() {
        for (auto& step : script.steps)
            if (!perform(step)) return 1;
        while (now < script.end) frame();
        return script.monkey ? monkey() : 0;
    }

private:
    const Script& script;
    Device device;
    Renderer renderer;
    double now = 0;

    void frame(bool drawn = false) {
        stage().runFrame(drawn ? &renderer : nullptr);
        now += 1.0 / Time::frameRate;
        // The clock runs ahead of the world: an answer that would take a moment on a phone comes in time here too.
        if (http().underWay()) http().waitIdle(0.5f);
    }
    Vec2 fromTop(Vec2 p) const { return {p.x, stage().screen().y - p.y}; }

    bool perform(const Script::Step& step) {
        while (now + 1e-6 < step.at) frame();
        switch (step.kind) {
            case Script::Step::Tap: return tap(step);
            case Script::Step::Drag: drag(step); return true;
            case Script::Step::Key: return key(step.what);
            case Script::Step::Type: Input::type(step.what); return true;
            case Script::Step::Picture: frame(true); return writePng(device.capture(), step.what);
            case Script::Step::Texts: printTexts(); return true;
        }
        return true;
    }

    void touch(TouchEvent::Kind kind, Vec2 at) { Input::feed({kind, 0, at}); }
    void tapAt(Vec2 at) {
        touch(TouchEvent::Down, at);
        for (int i = 0; i < 4; ++i) frame();
        touch(TouchEvent::Up, at);
        frame();
    }

    bool tap(const Script::Step& step) {
        if (!step.points.empty()) return tapAt(fromTop(step.points[0])), true;
        for (double until = now + patience;; frame()) {
            auto texts = visibleTexts();
            if (auto found = findText(texts, step.what)) return tapAt(found->box.centre()), true;
            if (now >= until) break;
        }
        std::cerr << "shot: no control shows \"" << step.what << "\" at " << now << " s. These texts are visible:\n";
        printTexts(std::cerr);
        return false;
    }

    void drag(const Script::Step& step) {
        std::vector<float> reached{0};
        for (size_t i = 1; i < step.points.size(); ++i)
            reached.push_back(reached.back() + std::max(distance(step.points[i - 1], step.points[i]), 1e-3f));
        touch(TouchEvent::Down, fromTop(step.points[0]));
        frame();
        double start = now;
        while (now < start + step.seconds) {
            float d = static_cast<float>((now - start) / step.seconds) * reached.back();
            size_t i = 1;
            while (i + 1 < reached.size() && reached[i] < d) ++i;
            float part = clamp01((d - reached[i - 1]) / (reached[i] - reached[i - 1]));
            touch(TouchEvent::Move, fromTop(mix(step.points[i - 1], step.points[i], part)));
            frame();
        }
        touch(TouchEvent::Move, fromTop(step.points.back()));
        frame();
        touch(TouchEvent::Up, fromTop(step.points.back()));
        frame();
    }

    bool key(const std::string& name) {
        auto code = Key::named(name);
        if (code == Key::None) return std::cerr << "shot: there is no key " << name << "\n", false;
        Input::key(code, true);
        frame();
        Input::key(code, false);
        frame();
        return true;
    }

    void printTexts(std::ostream& out = std::cout) {
        for (auto& t : visibleTexts()) {
            auto top = fromTop({t.box.x, t.box.top()});
            out << static_cast<int>(top.x) << ',' << static_cast<int>(top.y) << ' ' << static_cast<int>(t.box.w) << 'x'
                << static_cast<int>(t.box.h) << "  " << t.text << '\n';
        }
    }

    std::string sight() {
        std::string all = scenes::current().game + "/" + scenes::current().name;
        for (auto& t : visibleTexts()) all += "|" + t.text;
        return all;
    }

    int monkey() {
        Random dice(script.seed.value_or(1));
        int errors = logErrorCount(), unchanged = 0;
        std::set<std::string> scenesSeen;
        std::string last;
        for (int i = 0; i < script.monkey; ++i) {
            auto point = [&] { return Vec2{dice.range(0.0f, 1080.0f), dice.range(0.0f, stage().screen().y)}; };
            if (int what = dice.range(0, 20); what < 13) {
                tapAt(point());
            } else if (what < 19) {
                drag({.points = {point(), point()}, .seconds = dice.range(0.05f, 0.6f)});
            } else {
                key("escape");
            }
            scenesSeen.insert(scenes::current().game + "/" + scenes::current().name);
            if (logErrorCount() > errors) return std::cerr << "shot: an error after touch " << i + 1 << "\n", 1;
            auto seen = sight();
            unchanged = seen == last ? unchanged + 1 : 0;
            last = std::move(seen);
            if (unchanged >= stuckAfter)
                return std::cerr << "shot: nothing leaves this screen: " << last << "\n", 1;
        }
        std::cout << script.monkey << " touches, no fault. Scenes seen:";
        for (auto& s : scenesSeen) std::cout << ' ' << s;
        std::cout << '\n';
        return 0;
    }
};

}  // namespace

int play(const Script& script) {
    if (script.seed) engine::random().seed(*script.seed);
    if (!scenes::load(script.scene)) {
        std::cerr << "shot: there is no scene \"" << script.scene << "\". --list names them\n";
        return 1;
    }
    return Player(script).run();
}

}  // namespace app
