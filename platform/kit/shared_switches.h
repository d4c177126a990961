#pragma once
#include "engine/data/settings.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// For games whose switches are the settings "MutePreference" and "MusicPreference", which they share with each other,
/// or others of the kind: the shell's switches begin as those say, and write them. Add it in `awake`.
class SharedSwitches : public engine::Behaviour {
public:
    struct Keys {
        int unMuted = 0;    ///< written when the sound is switched on; only 1 means muted
        bool music = true;  ///< false: the game keeps its music switch to itself
        const char *muteKey = "MutePreference", *musicKey = "MusicPreference";
        bool musicOn = true;  ///< what `musicKey` holds, as 1 or 0, while the music plays
    };
    SharedSwitches(Shell& shell, Keys keys) : shell(shell), keys(keys) {
        GameUser& user = shell.user();
        user.sound = engine::settings().getInt(keys.muteKey, user.sound < 1) != 1;
        if (keys.music) user.music = storedMusic(user.music > 0);
    }

    void update() override {
        engine::Settings& store = engine::settings();
        const bool muted = shell.user().sound < 1;
        const bool music = shell.user().music > 0;
        const bool muteChanged = muted != (store.getInt(keys.muteKey) == 1);
        const bool musicChanged = keys.music && music != storedMusic(true);
        if (muteChanged) store.setInt(keys.muteKey, muted ? 1 : keys.unMuted);
        if (musicChanged) store.setInt(keys.musicKey, music == keys.musicOn);
        if (muteChanged || musicChanged) store.save();
    }

private:
    bool storedMusic(bool otherwise) const {
        return (engine::settings().getInt(keys.musicKey, otherwise == keys.musicOn) != 0) == keys.musicOn;
    }

    Shell& shell;
    Keys keys;
};

}  // namespace Tovani::Game
