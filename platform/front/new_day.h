#pragma once
#include "engine/data/date_time.h"
#include "engine/scene/behaviour.h"
#include "platform/account/network.h"

namespace Tovani {

/// Calls `fetch` when another day has begun: at midnight, or once the app is back from a night in the background and
/// has a network again.
inline void whenDayBegins(engine::Behaviour& scene, std::function<void()> fetch) {
    scene.every(1, 1, [fetch = std::move(fetch), day = engine::DateTime::today()]() mutable {
        if (day == engine::DateTime::today() || !Util::CheckNet()) return;
        day = engine::DateTime::today();
        fetch();
    });
}

}  // namespace Tovani
