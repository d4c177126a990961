/*
 * Builds the panel shown before a run and carries its taps onward. openStart puts the shell into
 * Waiting, lets the game fill the panel first and then adds the goal row, the play buttons, the
 * small ways and the corner buttons. A play button goes through begin, which starts the run at
 * once or after the registration has answered. Help, settings and the wallet each open from their
 * own button, and the callbacks all work on this one shell.
 */
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "platform/account/challenge.h"
#include "platform/front/loading.h"
#include "platform/gameframework/challenge/challenge_dialog.h"
#include "platform/gameframework/fruit/assignment_controller.h"
#include "platform/gameframework/panels/help_panel.h"
#include "platform/gameframework/panels/mark_row.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/gameframework/reward/game_wallet.h"
#include "platform/gameframework/reward/reward_box.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

namespace {

constexpr const char* map = "Map";

// In an upper corner of the panel's picture.
void addCornerButton(look::Panel& panel, float x, look::Panel::Choice choice) {
    look::iconButton(panel.object(), {x, 88}, choice.icon, choice.tapped, 96, choice.text, panel.palette.text());
}

}  // namespace

void Shell::describe(look::Panel& p) {
    p.scene(470, spec.friendIcon, 460);
    p.title(std::string(spec.title), look::gameTitleSize);
    if (spec.screens.showsScore) MarkRow::onto(p, [this] { return startMark(); }, 32);
}

void Shell::openStart() {
    state = Waiting;
    standStill(false);
    // Other games keep whatever time scale they had when the panel opens.
    if (spec.screens.clockWaits) Time::scale = 0;
    run.ripened = 0;
    goal = findGoal();
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    game->fillStart(p);
    // The row is made only if there is a goal on opening. After that it looks the goal up anew and
    // remembers the last one found: if the player switches to a mode without a goal, the former
    // aim stays in the row instead of an empty one.
    if (goal)
        MarkRow::onto(p,
                      [this, aim = *goal]() mutable {
                          aim = findGoal().value_or(aim);  // the mode is chosen on this panel
                          return goalMark(aim, spec.shownValue());
                      })
            .add<engine::Button>()
            .onTapped = [this] {
            // The goal is looked up again at the tap, so in a mode without one the tap does
            // nothing even though the row is still there.
            if (findGoal()) AssignmentController::Help(spec.dappid);
        };
    // Makes a button callback that holds its own copy of how, since it is called long after
    // openStart has returned.
    const auto starting = [this](Start how) { return [this, how] { begin(how); }; };
    // A product is won in a run of its own.
    if (game->hasSavedRun() && !ChallengeUser::IsOpenIn(spec)) {
        p.go("ui/play", "继续", starting(Start::saved));
        p.button({.text = "新游戏", .icon = "ui/replay"}, starting(Start::fresh));
    } else {
        p.go("ui/play", "开始", starting(Start::saved));  // the server may bring one yet
    }
    std::vector<look::Panel::Choice> small{{"ui/wave", "海边", [this] { leave("MainHome"); }},
                                           {"ui/wallet", "钱包", [this] { openWallet(); }}};
    small.push_back({"ui/medal", "排行榜", [this] { UIButtonRank::OnRank(spec); }});
    if (spec.screens.map) small.push_back({"ui/map", "地图", [this] { leave(map); }});
    // The game's own ways come last, behind the shell's.
    std::ranges::move(game->ways(), std::back_inserter(small));
    p.small(std::move(small));
    p.onBackKey([this] { goBack(); }).open();
    if (!spec.help.empty()) addCornerButton(p, 88, {"ui/question", "帮助", [this] { openHelp(); }});
    addCornerButton(p, 812, {"ui/settings", "设置", [this] { openSettings(); }});
    earnings::show();
}

void Shell::begin(Start how) {
    if (GameoverRewardController::isInFront()) return;  // it has opened under the finger
    if (spec.registration.checkedAt != Place::playButton) return startRun(how);
    // The answer may bring the board that is played on.
    Loading::Show();
    // The shell may be gone or no longer Waiting when the answer comes, and then no run may start.
    // The answer itself is not looked at: Loading is hidden and the run starts whatever it was.
    record().Register([self = Ref(*this), how](const GameUser*) {
        Loading::Hide();
        if (self && self->state == Waiting) self->startRun(how);
    });
}

// Who plays for a product reads here what wins it, and from there how the game goes.
void Shell::openHelp() {
    const auto help = [this] { showHelp(*front, spec); };
    // Without a product at stake, or when no dialog can be had, the help opens directly; otherwise
    // it is handed to the dialog as the next step.
    if (auto dialog = ChallengeUser::Playing(spec) ? ChallengeController::Get() : nullptr) dialog->Remind(help);
    else help();
}

void Shell::openSettings() {
    auto& p = look::Panel::onto(*front, palette);
    addSwitches(p.title("设置"));
    const auto close = [&p] { p.close(); };
    p.go("ui/check", "完成", close).onBackKey(close).open();
}

void Shell::openWallet() {
    if (spec.registration.beforeWallet) GameWalletController::Open(spec);
    else if (auto wallet = GameWalletController::Get()) wallet->display(spec);
}

}  // namespace Tovani::Game
