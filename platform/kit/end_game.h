#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// For `ways()` while a run is under way: a button of the pause panel that ends it with the result it has reached.
inline look::Panel::Choice endGameWay(Shell& shell, std::function<void()> EndGame) {
    return {"ui/stop", "结算", [&shell, EndGame = std::move(EndGame)] {
                shell.resume();
                if (shell.playing()) EndGame();
            }};
}

}  // namespace Tovani::Game
