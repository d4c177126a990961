/*
 * Starts routines and delayed calls for a behaviour and tracks whether it is live, which needs
 * both its own switch and an active host.
 */
#include "engine/scene/behaviour.h"

#include "engine/scene/stage_impl.h"

namespace engine {

Running Behaviour::run(Routine routine) { return Routines::start(std::move(routine), *host, this); }

namespace {
Routine later(float first, float interval, std::function<void()> action) {
    co_await seconds(first);
    action();
    while (interval >= 0) {
        co_await seconds(interval);
        action();
    }
}
}  // namespace

// The interval of -1 fails the loop's test, so the action runs once; 0 would repeat.
Running Behaviour::after(float seconds, std::function<void()> action) {
    return run(later(seconds, -1, std::move(action)));
}
Running Behaviour::every(float first, float interval, std::function<void()> action) {
    return run(later(first, interval, std::move(action)));
}
void Behaviour::stopRoutines() { stage().impl->routines.stopAllBy(this); }

bool Behaviour::active() const { return live && !host->still(); }

void Behaviour::setEnabled(bool enable) {
    if (on == enable) return;
    on = enable;
    bool now = on && host->active();
    stage().impl->redraw = true;
    // Before waking, only the wish is stored and no callback runs.
    if (!awoken || live == now) return;
    live = now;
    now ? onEnable() : onDisable();
}

}  // namespace engine
