/*
 * Connects the engine's services to the stage's frame and keeps the flag that tells the app to
 * end. startEngine opens the settings, if a path is given, before it adds the touch system and the
 * services. Both systems are static, so they outlive the call that registers them.
 */
#include "engine/engine.h"

#include "engine/core/time.h"
#include "engine/data/date_time.h"
#include "engine/data/files.h"
#include "engine/data/settings.h"
#include "engine/data/wall_clock.h"
#include "engine/input/touch_system.h"
#include "engine/net/http.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"

namespace engine {

namespace {

struct Services : System {
    void beginFrame() override {
        wallClock().refresh();
        http().deliver();
    }
    void afterFrame() override { sounds().update(Time::realDelta); }
    void resetDefaults() override { sounds().resetDefaults(); }
};

}  // namespace

void startEngine(const EngineOptions& options) {
    static bool started = false;
    // The flag is set before any work starts.
    if (std::exchange(started, true)) return;
    if (!options.settings.empty()) {
        files::useFolder(options.settings.parent_path());
        settings().open(options.settings);
    }
    static TouchSystem touch;
    static Services services;
    stage().addSystem(touch);
    stage().addSystem(services);
}

namespace {
bool leaving = false;
}
void quit() { leaving = true; }
bool quitting() { return leaving; }

}  // namespace engine
