/*
 * Ends a level's run and shows the panel that follows it. passLevel() leaves the shell a delay and
 * a function, then ends the run; that function opens the panel through showPassedLevel(), which
 * may also be called alone. The buttons and the back key keep a reference to the shell, so it must
 * outlive the panel.
 */
#include "platform/gameframework/levels/level_passed.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/levels/stars.h"

namespace Tovani::Game {

using engine::Object;

namespace {

constexpr float friendHeight = 190;

}  // namespace

void showPassedLevel(Shell& shell, const PassedLevel& passed, bool rewarded) {
    look::Panel& panel = look::Panel::onto(shell.canvas(), shell.palette, 0.93f);
    const float top = look::Hud::topInset() + friendHeight;
    // Hanging the panel from the top, below the friend's height, leaves the space under it for the
    // rewards.
    if (rewarded) panel.fromTop(top);
    if (passed.stars >= 0) panel.space(236).add<LandingStars>(passed.stars, passed.starTimes);
    panel.title("过关啦！");
    if (!passed.level.empty()) panel.text(passed.level, look::round(look::sectionSize, look::ink2));
    if (!passed.facts.empty()) panel.chips(passed.facts);
    const look::Panel::Choice replay{"ui/replay", "重玩", passed.replay ? passed.replay : [&shell] { shell.replay(); }};
    // Only the first of the shell's ways fits beside the replay button.
    if (shell.ways.empty()) panel.button({.text = replay.text, .icon = replay.icon}, replay.tapped);
    else panel.pair(replay, shell.ways.front());
    panel.onBackKey([&shell] { shell.goHome(); }).open();

    auto& glad = panel.object().child("Friend").anchored({0.5f, 1}).at(0, -10).add<look::Friend>(shell.spec.friendIcon,
                                                                                                 friendHeight);
    glad.every(0.5f, 1.3f, [&glad] { glad.hop(); });

    Object& screen = panel.veil();
    const float height = engine::stage().screen().y,
                bottom = height - std::max(48.0f, engine::stage().bottomInset) - 100;
    if (rewarded) {
        // The chest opens between the panel and the buttons.
        const float from = top + panel.object().size().y + 40, to = bottom - 100;
        Object& rewards =
            look::place(screen, 540, (from + to) / 2, {984, to - from}, "Rewards").tagged("GameoverContent");
        rewards.setSiblingIndex(0);
    }
    look::iconButton(
        screen, {165, bottom}, "ui/home", [&shell] { shell.goHome(); }, 150);
    look::button(screen, {630, bottom}, 720,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = passed.nextText, .icon = "ui/play"},
                 passed.next);
    screen.child("Confetti").add<look::Bursts>(shell.palette).confetti();
    engine::sounds().play("pass");
}

void passLevel(Shell& shell, PassedLevel passed) {
    // Taken before the move below empties passed; both the delay and showEnd must be in place when
    // endRun() is called.
    shell.panelDelay = passed.celebration;
    shell.showEnd = [&shell, passed = std::move(passed)] {
        showPassedLevel(shell, passed, shell.user().action > 0);  // else nothing is reported, and no chest comes
    };
    shell.endRun();
}

}  // namespace Tovani::Game
