#pragma once
#include "engine/ui/fader.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// Goes to another scene behind a fade; nowhere, if this one is left meanwhile.
inline void leaveFaded(Shell& shell, std::string scene) {
    engine::fader().cover(0.37f).then([from = engine::Ref(shell), scene = std::move(scene)] {
        if (from) from->leave(scene);
        engine::fader().uncover();
    });
}

}  // namespace Tovani::Game
