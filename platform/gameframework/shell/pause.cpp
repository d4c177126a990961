#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/reward/reward_box.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

void Shell::pause() {
    if (state != Playing || run.heldEnd) return;        // a run that is over has nothing to pause
    if (GameoverRewardController::isInFront()) return;  // its lid would never open
    state = Paused;
    // The rest of this frame stands still too: a run that ended in it would never get its result.
    if (spec.screens.pause == PauseMode::stopsTime) Time::scale = Time::delta = 0;
    game->onPause(true);
    openPause();
}

void Shell::resume() {
    if (state != Paused) return;
    closePanel();
    state = Playing;
    Time::scale = 1;
    game->onPause(false);
    Input::expectTaps();
}

void Shell::openPause() {
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    p.title("暂停").object().tagged("Pause");
    if (isForProduct()) addGoal(p);
    addSwitches(p);
    p.go("ui/play", "继续", [this] { resume(); });
    const look::Panel::Choice away{"ui/exit", "离开", [this] { leaveFromPause(Leaving::forGood); }};
    if (spec.screens.offersReplay && game->offersReplay())
        p.pair(away, {"ui/replay", "重来", [this] { leaveFromPause(Leaving::forReplay); }});
    else p.button({.text = away.text, .icon = away.icon}, away.tapped);
    std::vector<look::Panel::Choice> small{{"ui/wallet", "钱包", [this] { openWallet(); }}};
    if (!spec.help.empty()) small.push_back({"ui/question", "帮助", [this] { openHelp(); }});
    std::ranges::move(game->ways(), std::back_inserter(small));
    p.small(std::move(small)).onBackKey([this] { resume(); }).open();
}

// A run that has reached something ends with its result.
void Shell::leaveFromPause(Leaving why) {
    if (hasReached()) {
        resume();
        standStill(true);
        game->giveUp(why);
    } else if (why == Leaving::forReplay) {
        replay();
    } else {
        game->askToLeave([this] { goHome(); });
    }
}

void Shell::addSwitches(look::Panel& p) {
    p.row("ui/music", "音乐", user().music > 0, [this](bool on) { flip("music", on); });
    p.row("ui/volume", "音效", user().sound > 0, [this](bool on) { flip("sound", on); });
}

void Shell::flip(Name name, bool on) {
    user().set(name, on ? 1 : 0);
    save();
    if (name == "sound") sounds().muteEffects(!on);
    else sounds().muteMusic(!on);
}

}  // namespace Tovani::Game
