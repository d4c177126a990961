#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// What stands on the panel after a level. A choice without an action is left out.
struct PassedLevel {
    int stars = -1;                          ///< below 0: the game gives none
    float starTimes[3] = {0.3f, 0.4f, 0.5f}; ///< seconds until each one lands
    std::string level;                       ///< "LEVEL:12"
    std::vector<look::Panel::Fact> facts;
    std::function<void()> next, replay, list, home;
};

look::Panel& showPassedLevel(engine::Object& canvas, const look::Palette& palette, PassedLevel passed);

}  // namespace Tovani::Game
