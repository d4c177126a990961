#include "app/shot/play.h"

#include <chrono>
#include <cstdio>
#include <deque>
#include <iostream>
#include <map>
#include <optional>
#include <set>
#include <thread>

#include "app/play/local_account.h"
#include "app/play/virtual_player.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/draw/renderer.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/web_picture.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"

namespace app {

using namespace engine;

namespace {

constexpr int stuckAfter = 1500;  // random touches that change nothing

std::string place() { return scenes::current().game + "/" + scenes::current().name; }

class Shot {
public:
    explicit Shot(const Script& script)
        : script(script),
          device({.width = script.width,
                  .height = script.height,
                  .offscreen = true,
                  .vsync = false,
                  .smooth = !script.times}),
          renderer(device),
          player({1080, 1080.0f * static_cast<float>(script.height) / static_cast<float>(script.width)}) {
        for (auto& step : script.steps)
            if (step.kind == Script::Step::Picture) pictures.push_back(&step);
        stage().topInset = script.insets.x, stage().bottomInset = script.insets.y;
        player.runFrame = [this] { runFrame(); };
        if (script.signedIn) account.emplace(script.account);
    }

    int run() {
        for (auto& [dappid, values] : script.account["records"].members()) {
            auto* game = Tovani::Game::findByDappid(dappid);
            if (!game) return std::cerr << "shot: there is no game " << dappid << "\n", 1;
            auto& record = Tovani::Game::GameRecord::of(*game);
            for (auto& [field, value] : values.members()) record.user().set(field, value);
            record.save();
        }
        if (!scenes::load(script.scene)) return std::cerr << "shot: --list names the scenes\n", 1;
        for (auto& step : script.steps)
            if (!perform(step)) return 1;
        player.wait(script.end - player.now());
        int result = script.monkey ? monkey() : 0;
        if (script.times) printTimes();
        return result;
    }

private:
    const Script& script;
    Device device;
    Renderer renderer;
    VirtualPlayer player;
    std::optional<LocalAccount> account;
    std::deque<const Script::Step*> pictures;  // not yet taken: they may be due in the middle of a drag
    bool written = true;

    std::map<std::string, Bitmap> strips;  // of files that show several moments
    std::vector<double> logic, drawing;    // milliseconds of each frame

    void runFrame() {
        bool drawn = !pictures.empty() && pictures.front()->at <= player.now();
        if (!drawn && !script.times) return stage().runFrame();
        auto now = [] {
            return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch())
                .count();
        };
        double start = now();
        stage().runFrame();
        double middle = now();
        stage().draw(renderer);
        if (drawn) {
            awaitPictures();
            written = keep(device.capture(), *pictures.front()) && written;
            pictures.pop_front();
        } else {
            device.present();
            logic.push_back(middle - start);
            drawing.push_back(now() - middle);
        }
    }

    /// What this screen shows from the network has come by the time that a person would look.
    void awaitPictures() {
        for (int tries = 0; tries < 200 && Tovani::webPicturesUnderWay(); ++tries) {
            http().waitIdle(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            stage().draw(renderer);
        }
    }

    bool keep(Bitmap picture, const Script::Step& step) {
        Bitmap& strip = strips[step.what];
        if (strip) {
            Bitmap joined{strip.w + picture.w, picture.h, {}};
            for (int row = 0; row < joined.h; ++row)
                for (auto* part : {&strip, &picture}) {
                    auto from = part->rgba.begin() + static_cast<long>(row) * part->w * 4;
                    joined.rgba.insert(joined.rgba.end(), from, from + part->w * 4);
                }
            picture = std::move(joined);
        }
        strip = std::move(picture);
        return step.more || writePng(strip, step.what);
    }

    void printTimes() {
        auto tell = [](const char* what, std::vector<double>& times) {
            if (times.empty()) return;
            std::sort(times.begin(), times.end());
            auto at = [&](double share) {
                return times[static_cast<size_t>(share * static_cast<double>(times.size() - 1))];
            };
            std::printf("%-8s usual %6.2f ms, 1 in 20 above %6.2f ms, worst %6.2f ms\n", what, at(0.5), at(0.95),
                        at(1));
        };
        tell("logic", logic);
        tell("drawing", drawing);
    }

    bool perform(const Script::Step& step) {
        player.wait(step.at - player.now());
        switch (step.kind) {
            case Script::Step::Tap:
                if (!step.points.empty()) return player.tapAt(step.points[0]), true;
                if (player.tap(step.what)) return true;
                std::cerr << "shot: no control shows \"" << step.what << "\" at " << player.now()
                          << " s. These texts are visible:\n"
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
            if (logErrorCount() > errors)
                return std::cerr << "shot: an error after touch " << i + 1 << " in " << place() << "\n", 1;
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
