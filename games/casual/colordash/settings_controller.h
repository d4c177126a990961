#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Casual::ColorDash {

/// The game's own two switches. Its effects are heard while both this one and the shell's are on.
class SettingsController {
public:
    SettingsController();
    void open(Shell& shell);
    void play(const char* name, int variant = 1) const;
    void Vibrate(int milliseconds) const;

private:
    bool vibrate, sound;
};

}  // namespace Tovani::Game::Casual::ColorDash
