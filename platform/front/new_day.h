#pragma once
#include "engine/data/date_time.h"
#include "engine/scene/behaviour.h"
#include "platform/account/network.h"
#include "platform/account/time_helper.h"

namespace Tovani {

/// Calls `fetch` when another day has begun: at midnight or so many minutes later, or once the app is back from a night
/// in the background and has a network again.
inline void whenDayBegins(engine::Behaviour& scene, std::function<void()> fetch, int minutesLater = 0) {
    const auto today = [minutesLater] { return engine::DateTime::now().addSeconds(-60 * minutesLater).date(); };
    scene.every(1, 1, [fetch = std::move(fetch), today, day = today()]() mutable {
        if (day == today() || !Util::CheckNet()) return;
        day = today();
        fetch();
    });
}

/// For what begins anew by the servers' clocks.
inline void whenServersDayBegins(engine::Behaviour& scene, std::function<void()> fetch) {
    whenDayBegins(scene, std::move(fetch), fastClock);
}

}  // namespace Tovani
