#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani::Game {

/// A scene where runs are played: no chest opens over one, and a wallet only while it is paused.
struct RunScene : engine::Behaviour {
    virtual bool isInRun() const = 0;
    virtual bool playing() const = 0;
};

}  // namespace Tovani::Game
