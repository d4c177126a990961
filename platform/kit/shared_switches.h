#pragma once
#include "engine/data/settings.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// For games whose switches are the settings "MutePreference" and "MusicPreference", which they share with each other:
/// the shell's switches begin as those say, and write them. Add it in `awake`.
class SharedSwitches : public engine::Behaviour {
public:
    struct Keys {
        int unMuted = 0;    ///< written when the sound is switched on; only 1 means muted
        bool music = true;  ///< false: the game keeps its music switch to itself
    };
    SharedSwitches(Shell& shell, Keys keys) : shell(shell), keys(keys) {
        GameUser& user = shell.user();
        user.sound = engine::settings().getInt(muteKey, user.sound < 1) != 1;
        if (keys.music) user.music = engine::settings().getInt(musicKey, user.music) != 0;
    }

    void update() override {
        engine::Settings& store = engine::settings();
        const bool muted = shell.user().sound < 1;
        const bool music = shell.user().music > 0;
        const bool muteChanged = muted != (store.getInt(muteKey) == 1);
        const bool musicChanged = keys.music && music != (store.getInt(musicKey, 1) != 0);
        if (muteChanged) store.setInt(muteKey, muted ? 1 : keys.unMuted);
        if (musicChanged) store.setInt(musicKey, music);
        if (muteChanged || musicChanged) store.save();
    }

private:
    static constexpr const char *muteKey = "MutePreference", *musicKey = "MusicPreference";
    Shell& shell;
    Keys keys;
};

}  // namespace Tovani::Game
