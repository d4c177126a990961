/*
 * Runs one dialog in three forms: a search for a challenge, the offer of one inside its game, and
 * a reminder of the one under way. Each form starts with build(), which replaces the panel and
 * empties `user`, then adds its own buttons and opens. In the search, a timed routine and the
 * server's answer run side by side and meet in `user`. display() writes whatever `user` holds into
 * the labels.
 */
#include "platform/gameframework/challenge/challenge_dialog.h"

#include "engine/core/concat.h"
#include "engine/data/trimmed.h"
#include "engine/scene/scenes.h"
#include "platform/account/notices.h"
#include "platform/front/popup.h"
#include "platform/gameframework/value_text.h"
#include "platform/look/running_game.h"

namespace Tovani::Game {

using engine::Label;

namespace {

// Together they make the search last 100 * 0.05 = 5 seconds, however early the server answers.
constexpr int searchSteps = 100;
constexpr float searchStep = 0.05f;

}  // namespace

ChallengeController* ChallengeController::Get() { return popup<ChallengeController>(Layer::dialog, "Challenge"); }

// Stopping the routines keeps an earlier search from writing into the new labels. As `user` is
// emptied here, callers have to set it after this call. The panel is returned unopened, so that
// buttons can still be added.
engine::Object& ChallengeController::build(const char* heading) {
    if (panel) panel->close();
    stopRoutines();
    user.reset();
    panel = look::Panel::onto(object(), runningPalette());
    panel->medal("bullseye").title(heading);
    tip = panel->object().findBelow<Label>();

    engine::Object& aim = panel->space(196, 28);
    aim.add<look::Card>(44.0f);
    game = aim.child().sized(720, 80).at(0, 40).add<Label>(std::string(), look::round(look::sectionSize));
    score = aim.child().sized(720, 60).at(0, -44).add<Label>(std::string(), look::body(look::bodySize, look::ink2));

    engine::Object& prize = panel->space(132);
    prize.add<look::Card>(44.0f, look::line);
    look::sprite(prize, {82, 66}, "wrapped-gift", 96);
    product = prize.child()
                  .sized(600, 110)
                  .anchored({0, 0.5f})
                  .at(150 + 300, 0)
                  .add<Label>("【0元挑战】", look::body(look::bodySize, look::ink, look::Align::Left));
    return panel->object();
}

void ChallengeController::Show() {
    engine::Object& dialog = build("正在查找");
    panel->go("ui/play", "进入挑战", [this] { OnEnter(); });
    enter = dialog.findBelow<look::Button>();
    // search() lifts this at its end, so the player can't enter while the names are still rolling.
    enter->setUsable(false);
    enter->onRefused = [] { toast("正在查找中，请稍微..."); };
    panel->small({{"ui/close", "离开", [this] { close(); }}}).onBackKey([this] { close(); }).open();
    run(search());
    // The answer may come when the dialog is gone or shows another panel, so both the controller
    // and the panel that asked are checked. An answer with an error leaves `user` empty, and the
    // search then ends as one that found nothing.
    ChallengeUser::Register([self = engine::Ref(*this), asked = panel](const ChallengeUser* found) {
        if (!self || !asked || !found || found->error != 0) return;
        self->user = *found;
        self->display();
    });
}

// An answer that arrives during the loop shows its product at once, but its name and score are
// overwritten at the next step. That is why display() is called once more after the loop.
engine::Routine ChallengeController::search() {
    std::string dots = ".";
    for (int step = 0; step < searchSteps; ++step) {
        co_await engine::seconds(searchStep);
        if (!panel) co_return;
        // Runs from one dot to six and then starts again at one.
        dots = dots.size() == 6 ? "." : dots + ".";
        game->text = ChallengeUser::GetGame();
        score->text = "计算所需分数" + dots;
    }
    game->text = "没找到！";
    tip->text = user ? "当前挑战" : "0元挑战";
    if (user) display();
    else score->text = "请稍后再试";
    enter->setUsable(true);
}

// Leaving, by button or back key, loads the hub, so the player stays in the game only by
// accepting. SetValidity() comes before `accepted`, which may be empty.
void ChallengeController::Show(const ChallengeUser& challenge, std::function<void()> accepted) {
    build("当前挑战");
    user = challenge;
    showLuck();
    panel->go("ui/play", "开始挑战", [this, accepted = std::move(accepted)] {
        close();
        ChallengeUser::SetValidity();
        if (accepted) accepted();
    });
    auto leave = [] { engine::scenes::load("Shop"); };
    panel->small({{"ui/exit", "离开", leave}}).onBackKey(leave).open();
    display();
}

// Does nothing when no challenge is held. Unlike the offer, leaving only closes the panel and the
// game stays loaded.
void ChallengeController::Remind(std::function<void()> help) {
    const ChallengeUser* challenge = ChallengeUser::Data();
    if (!challenge) return;
    build("当前挑战");
    user = *challenge;
    showLuck();
    const auto leave = [this] { close(); };
    panel->go("ui/check", "知道了", leave);
    if (help)
        panel->button({.text = "怎么玩", .icon = "ui/question"}, [this, help = std::move(help)] {
            close();
            help();
        });
    panel->onBackKey(leave).open();
    display();
}

// Needs `user` to be set, as it is read without a test.
void ChallengeController::showLuck() {
    panel->text(engine::fill("幸运分:{0}", user->lucky.toFixed(2)), look::body(look::noteSize, look::ink2));
}

// The sign of the target isn't shown: -30 points reads as 30, and `asc` alone chooses between
// above and below. A game that the catalogue doesn't know is shown in points.
void ChallengeController::display() {
    if (!panel) return;
    game->text = user->name;
    product->text = engine::fill("产品:【{0}】", std::string_view(user->subject));
    const GameSpec* named = user->game();
    const Unit unit = named ? named->unitOf(named->challenge.value) : Unit::points;
    score->text = engine::fill(user->asc ? "分数高于【{0}】即可免单" : "分数低于【{0}】即可免单",
                               valueText(unit, std::fabs(user->target.toDouble())));
}

// A challenge that can't be renewed starts the search afresh. Without one, the dialog closes and
// says so; a blank or unloadable scene name ends in a message too.
void ChallengeController::OnEnter() {
    if (user && !ChallengeUser::Renew()) return Show();  // it was offered too long ago
    close();
    if (!user) return toast("没有找到挑战的游戏！");
    std::string scene = engine::trimmed(user->sence);
    if (scene.empty() || !engine::scenes::load(scene)) toast("参数错误！");
}

// The emptied reference is also a signal: search() ends at its next step, and display() returns
// without touching the labels.
void ChallengeController::close() {
    if (panel) panel->close();
    panel = nullptr;
}

}  // namespace Tovani::Game
