#pragma once
#include "engine/data/settings.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// Ties the shell's sound switch to a setting (1 on, 0 off) that other games may write too: where that is off, the
/// switch begins off, and every flip is written to it. Add it in `awake`.
class SoundSetting : public engine::Behaviour {
public:
    SoundSetting(Shell& shell, const char* key) : shell(shell), key(key) {
        if (engine::settings().getInt(key, 1) != 1) shell.user().sound = 0;
        on = shell.user().sound > 0;
    }

    void update() override {
        if (on == (shell.user().sound > 0)) return;
        on = !on;
        engine::settings().setInt(key, on);
        engine::settings().save();
    }

private:
    Shell& shell;
    const char* key;
    bool on;
};

}  // namespace Tovani::Game
