/*
 * Measures two waits: until the app's hub answers, and until a game chosen on the tree shows its
 * panel. The first starts the real app program five times with a prepared home folder and a local
 * server. The second plays the tap on a stage of this program and adds up what its frames cost.
 * Both run inside measureApart(), so the engine, environment and scenes they set up stay out of
 * the calling process.
 */
#include "app/bench/starts.h"

#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cmath>
#include <cstdio>

#include "app/bench/apart.h"
#include "app/play/display.h"
#include "app/play/playthrough.h"
#include "engine/core/log.h"
#include "engine/data/settings.h"
#include "engine/engine.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/scene_loading.h"
#include "platform/look/panel.h"

namespace app {

namespace {

namespace fs = std::filesystem;

double timeApp() {
    const fs::path program = fs::read_symlink("/proc/self/exe").replace_filename("orchard");
    const auto start = std::chrono::steady_clock::now();
    // vfork() holds the parent until the child executes or leaves, and the child may do nothing
    // else; the `_exit` is reached when the program can't be started.
    const pid_t child = vfork();
    if (child == 0) execl(program.c_str(), "orchard", "--check", nullptr), _exit(1);
    int status = 1;
    waitpid(child, &status, 0);
    return status == 0 ? std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() : INFINITY;
}

double timeHub() {
    const fs::path home = fs::temp_directory_path() / engine::concat("orchard-bench-", getpid());
    fs::create_directories(home / "orchard");
    engine::startEngine({.settings = home / "orchard/settings.db"});
    const LocalAccount account;
    Tovani::BaseUser::SetIsNewUser(1);  // has seen the guide
    // Closed before the app, which is given the same folder through XDG_DATA_HOME, is started.
    engine::settings().close();
    setenv("XDG_DATA_HOME", home.c_str(), 1);
    setenv("ORCHARD_SERVER", Tovani::localServerAddress().c_str(), 1);
    double least = INFINITY;
    // A failed round is infinite and loses to any good one; the result is infinite if all five
    // fail.
    for (int round = 0; round < 5; ++round) least = std::min(least, timeApp());
    fs::remove_all(home);
    return least;
}

// Or the buttons of a menu, with which some games begin. A panel is seen before it lets itself be touched.
bool showsPanel() {
    const auto seen = [](const auto* piece) { return piece->object().worldAlpha() >= 0.05f; };
    return std::ranges::any_of(engine::stage().all<look::Panel>(), seen) ||
           std::ranges::any_of(engine::visibleTexts(),
                               [](const auto& text) { return text.object->template findAbove<engine::Button>(); });
}

double timeLaunch(const Tovani::Game::GameSpec& game) {
    Display display(540, 960);
    VirtualPlayer player;
    double seconds = 0;
    player.runFrame = [&] {
        // Emptied before each frame, so that at(1), the largest value, is that of this frame
        // alone. 10 ms count as a sixtieth of a second, 50 ms as 0.05 s.
        display.first.all = display.logic.all = display.drawing.all = {};
        display.runFrame();
        seconds += std::max(1.0 / 60, (display.first.at(1) + display.logic.at(1) + display.drawing.at(1)) / 1000);
    };
    const LocalAccount account(withFruit(game));
    engine::scenes::load("FarmTree");
    player.wait(3);
    display.drawsEvery = 1;
    player.wait(0.3);  // the least that a player sees of hub and tree

    if (game.farm.order > 0) {
        const auto texts = engine::visibleTexts();
        const engine::VisibleText* fruit = engine::findText(texts, game.title);
        if (!fruit) return INFINITY;
        // Touch places and text boxes measure height from opposite edges.
        player.touch({fruit->box.centre().x, engine::stage().screen().y - fruit->box.centre().y});
        player.frame();
        player.lift();
    } else {
        Tovani::AsyncLoadGame::Show(game.dappid);
    }
    // Counting starts here, so hub, tree and the tap itself stay out.
    seconds = 0;
    // The check of the game keeps a panel on the tree from counting.
    const auto ready = [&] { return engine::scenes::current().game == game.dappid && showsPanel(); };
    return player.waitFor(ready, 3) ? seconds : INFINITY;
}

}  // namespace

double secondsToHub() { return measureApart(timeHub); }

Launch slowestLaunch(double budget) {
    Launch slowest;
    for (const auto& game : Tovani::Game::catalogue()) {
        if (!engine::scenes::find(game.dappid)) continue;
        Launch launch{std::string(game.code), measureApart([&] { return timeLaunch(game); })};
        // The very first time, the driver compiles shaders that it keeps from then on.
        if (launch.seconds > budget) launch.seconds = measureApart([&] { return timeLaunch(game); });
        if (launch.seconds > budget) std::printf("  %s starts in %.2f s\n", launch.game.c_str(), launch.seconds);
        // Strictly greater, so of several that never get there the first in the catalogue is
        // named.
        if (launch.seconds > slowest.seconds) slowest = launch;
    }
    return slowest;
}

}  // namespace app
