#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// An animation between the start button and the run. A member of the scene:
///
///     bool mayStart() override { return leadIn.played(shell, [this](auto done) { after(flyOff(), done); }); }
class LeadIn {
public:
    /// The first call begins the animation; its `done` asks the shell for the run again.
    bool played(Shell& shell, const std::function<void(std::function<void()> done)>& play) {
        if (!std::exchange(asked, true))
            play([this, shell = engine::Ref(shell)] {
                if (!shell) return;
                over = true;
                shell->startRun();
            });
        return over;
    }
    bool begun() const { return asked; }

private:
    bool asked = false, over = false;
};

}  // namespace Tovani::Game
