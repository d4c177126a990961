#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

void Shell::pause() {
    if (state != Playing) return;
    state = Paused;
    if (spec.screens.pause == PauseMode::stopsTime) Time::scale = 0;
    game->onPause(true);
    openPause();
}

void Shell::resume() {
    if (state != Paused) return;
    closePanel();
    state = Playing;
    Time::scale = 1;
    game->onPause(false);
}

void Shell::openPause() {
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    p.title("暂停")
        .row("ui/music", "音乐", user().music > 0, [this](bool on) { flip("music", on); })
        .row("ui/volume", "声音", user().sound > 0, [this](bool on) { flip("sound", on); })
        .go("ui/play", "继续", [this] { resume(); });
    const look::Panel::Choice home{"ui/home", "主页", [this] { goHome(); }};
    if (spec.screens.offersReplay) p.pair(home, {"ui/replay", "重来", [this] { replay(); }});
    else p.button({.text = home.text, .icon = home.icon}, home.tapped);
    p.small(game->ways()).onBackKey([this] { resume(); }).open();
}

void Shell::flip(Name name, bool on) {
    user().set(name, on ? 1 : 0);
    save();
    if (name == "sound") sounds().muteEffects(!on);
    else sounds().muteMusic(!on);
}

}  // namespace Tovani::Game
