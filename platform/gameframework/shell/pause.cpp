#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

void Shell::pause() {
    if (state != Playing) return;
    state = Paused;
    if (spec.screens.pause == PauseMode::stopsTime) Time::scale = 0;
    if (onPause) onPause(true);
    openPause();
}

void Shell::resume() {
    if (state != Paused) return;
    closePanel();
    state = Playing;
    Time::scale = 1;
    if (onPause) onPause(false);
}

void Shell::openPause() {
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    p.title("暂停")
        .row("ui/music", "音乐", user().music > 0, [this](bool on) { flip("music", on); })
        .row("ui/volume", "声音", user().sound > 0, [this](bool on) { flip("sound", on); })
        .go("ui/play", "继续", [this] { resume(); })
        .pair({"ui/home", "主页", [this] { goHome(); }}, {"ui/replay", "重来", [this] { replay(); }})
        .small(ways)
        .onBackKey([this] { resume(); })
        .open();
}

void Shell::flip(Name name, bool on) {
    user().set(name, on ? 1 : 0);
    save();
    // Who plays on in the same scene would wait for the next one in vain.
    auto mode = spec.screens.replaysInPlace ? SwitchMode::atOnce : spec.screens.switches;
    bool effects = mode == SwitchMode::atOnce || mode == SwitchMode::effectsAtOnce;
    bool music = mode == SwitchMode::atOnce || mode == SwitchMode::musicAtOnce;
    if (effects && name == "sound") sounds().muteEffects(!on);
    if (music && name == "music") sounds().muteMusic(!on);
}

}  // namespace Tovani::Game
