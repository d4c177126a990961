#pragma once
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/fingers.h"

namespace Tovani::Game {

/// For a first run that waits for its player: who only looks on loses nothing. Nothing may move while it is awaited.
class FirstTouch : public engine::Behaviour {
public:
    explicit FirstTouch(Shell& shell) : shell(shell) {}
    bool awaited() const { return !made; }
    void touch() { made = true; }  ///< from a field of the interface, which hears its touches itself
    void update() override {
        if (!made && shell.playing()) made = !isFirstRun(shell) || firstFinger(heldOnPlay);
    }

private:
    Shell& shell;
    bool made = false;
};

}  // namespace Tovani::Game
