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
        bool musicOn = true;   ///< what `musicKey` holds, as 1 or 0, while the music plays
        bool soundOn = false;  ///< true: `muteKey` holds 1 while the sound is on, and 0 while it is off
        bool asFloat = false;  ///< `muteKey` holds a float
    };
    /// The sound switch alone, as 1 for on and 0 for off.
    static constexpr Keys soundUnder(const char* key) { return {.music = false, .muteKey = key, .soundOn = true}; }

    SharedSwitches(Shell& shell, Keys keys) : shell(shell), keys(keys) {
        GameUser& user = shell.user();
        user.sound = !storedMute(user.sound < 1);
        if (keys.music) user.music = storedMusic(user.music > 0);
    }

    void update() override {
        engine::Settings& store = engine::settings();
        const bool muted = shell.user().sound < 1;
        const bool music = shell.user().music > 0;
        const bool muteChanged = muted != storedMute(false);
        const bool musicChanged = keys.music && music != storedMusic(true);
        if (muteChanged) storeMute(muted != keys.soundOn ? 1 : keys.unMuted);
        if (musicChanged) store.setInt(keys.musicKey, music == keys.musicOn);
        if (muteChanged || musicChanged) store.save();
    }

private:
    void storeMute(int value) const {
        if (keys.asFloat) engine::settings().setFloat(keys.muteKey, static_cast<float>(value));
        else engine::settings().setInt(keys.muteKey, value);
    }
    bool storedMute(bool otherwise) const {
        const engine::Settings& store = engine::settings();
        const bool unset = otherwise != keys.soundOn;
        const bool one =
            keys.asFloat ? store.getFloat(keys.muteKey, unset) > 0 : store.getInt(keys.muteKey, unset) == 1;
        return one != keys.soundOn;
    }
    bool storedMusic(bool otherwise) const {
        return (engine::settings().getInt(keys.musicKey, otherwise == keys.musicOn) != 0) == keys.musicOn;
    }

    Shell& shell;
    Keys keys;
};

}  // namespace Tovani::Game
