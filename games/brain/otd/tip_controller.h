#pragma once
#include "engine/scene/behaviour.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::OTD {

/// A player without hints gets one back some minutes after the first one was used. The wait goes on across runs.
class TipController : public engine::Behaviour {
public:
    explicit TipController(Shell& shell) : shell(shell) {}
    std::function<void()> onGranted;

    void hintUsed();
    int secondsLeft() const { return remaining; }

    void update() override;

private:
    Shell& shell;
    int frames = 0, remaining = 0;

    bool canTick() const;
};

}  // namespace Tovani::Game::Brain::OTD
