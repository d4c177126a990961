#include "app/shot/play.h"

#include <deque>
#include <iostream>
#include <optional>
#include <set>

#include "app/play/local_account.h"
#include "app/play/virtual_player.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/draw/renderer.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

namespace app {

using namespace engine;

namespace {

constexpr int stuckAfter = 1500;  // random touches that change nothing

std::string place() { return scenes::current().game + "/" + scenes::current().name; }

class Shot {
public:
    explicit Shot(const Script& script)
        : script(script), device({.width = script.width, .height = script.height, .offscreen = true, .vsync = false}), renderer(device),
          player({1080, 1080.0f * static_cast<float>(script.height) / static_cast<float>(script.width)}) {
        for (auto& step : script.steps)
            if (step.kind == Script::Step::Picture) pictures.push_back(&step);
        player.runFrame = [this] { runFrame(); };
        if (script.signedIn) account.emplace();
    }

    int run() {
        if (!scenes::load(script.scene)) return std::cerr << "shot: --list names the scenes\n", 1;
        for (auto& step : script.steps)
            if (!perform(step)) return 1;
        player.wait(script.end - player.now());
        return script.monkey ? monkey() : 0;
    }

private:
    const Script& script;
    Device device;
    Renderer renderer;
    VirtualPlayer player;
    std::optional<LocalAccount> account;
    std::deque<const Script::Step*> pictures;  // not yet taken: they may be due in the middle of a drag
    bool written = true;

    void runFrame() {
        if (pictures.empty() || pictures.front()->at > player.now()) return stage().runFrame();
        stage().runFrame(&renderer);
        written = writePng(device.capture(), pictures.front()->what) && written;
        pictures.pop_front();
    }

    bool perform(const Script::Step& step) {
        player.wait(step.at - player.now());
        switch (step.kind) {
            case Script::Step::Tap:
                if (!step.points.empty()) return player.tapAt(step.points[0]), true;
                if (player.tap(step.what)) return true;
                std::cerr << "shot: no control shows \"" << step.what << "\" at " << player.now() << " s. These texts are visible:\n"
                          << player.texts();
                return false;
            case Script::Step::Drag: player.drag(step.points, step.seconds); return true;
            case Script::Step::Key:
                if (player.key(step.what)) return true;
                std::cerr << "shot: there is no key " << step.what << "\n";
                return false;
            case Script::Step::Type: Input::type(step.what); return true;
            case Script::Step::Picture:
                while (!pictures.empty() && pictures.front()->at <= step.at) player.frame();
                return written;
            case Script::Step::Texts: std::cout << player.texts(); return true;
        }
        return true;
    }

    int monkey() {
        Random dice(script.seed.value_or(1));
        int errors = logErrorCount(), unchanged = 0;
        std::set<std::string> seen;
        std::string last;
        auto point = [&] { return Vec2{dice.range(0.0f, 1080.0f), dice.range(0.0f, stage().screen().y)}; };
        for (int i = 0; i < script.monkey; ++i) {
            int what = dice.range(0, 20);
            if (what < 13) player.tapAt(point());
            else if (what < 19) player.drag({point(), point()}, dice.range(0.05f, 0.6f));
            else player.key("escape");
            seen.insert(place());
            if (logErrorCount() > errors) return std::cerr << "shot: an error after touch " << i + 1 << " in " << place() << "\n", 1;
            auto sight = place() + player.texts();
            unchanged = sight == last ? unchanged + 1 : 0;
            last = std::move(sight);
            if (unchanged >= stuckAfter) return std::cerr << "shot: nothing leaves this screen: " << last << "\n", 1;
        }
        std::cout << script.monkey << " touches, no fault. Scenes seen:";
        for (auto& s : seen) std::cout << ' ' << s;
        std::cout << '\n';
        return 0;
    }
};

}  // namespace

int play(const Script& script) {
    if (script.seed) engine::dice().seed(*script.seed);
    return Shot(script).run();
}

}  // namespace app
