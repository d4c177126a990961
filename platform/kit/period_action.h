#pragma once
#include <functional>

#include "platform/kit/action_time.h"

namespace Tovani::Game {

/// Something a scene does when it starts, at most once in a period: for the first time `startInSeconds` after its
/// first visit.
struct PeriodAction {
    std::string actionName;
    int periodInSeconds = 1, startInSeconds = 0;
    std::function<void()> onActionReached;

    void updateAction() const {
        const ActionTime last{actionName};
        if (last.get() == 0) last.set(getCurrentTime() - periodInSeconds + startInSeconds);
        if (!last.isAvailable(periodInSeconds)) return;
        last.set();
        onActionReached();
    }
};

}  // namespace Tovani::Game
