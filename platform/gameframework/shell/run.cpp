#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/challenge.h"
#include "platform/farm/farm_tree_user.h"
#include "platform/gameframework/challenge_results.h"
#include "platform/gameframework/reward_box.h"
#include "platform/gameframework/shell.h"
#include "platform/gameframework/victory_effect.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// What runs have earned and the player hasn't seen. An answer may come late, and the chest never opens over a run.
std::optional<GameOver> unseen;
int reportsUnderWay = 0;
const AccountOwned owned([] { unseen.reset(); });

void earn(const GameOver& gains) {
    if (unseen) {
        unseen->gain_cash_voucher += gains.gain_cash_voucher;
        unseen->gain_water += gains.gain_water;
    } else {
        unseen = gains;
    }
}

void openChest() {
    if (!unseen || reportsUnderWay > 0) return;
    if (auto box = GameoverRewardController::Get()) box->OnOpen(*std::exchange(unseen, {}));
}

}  // namespace

void Shell::startRun(bool replay) {
    closePanel();
    if (isHome()) {
        scenes::load(spec.playScene());
        return;
    }
    Time::scale = 1;
    target = std::abs(farmTarget());
    record().startRun(replay);
    state = Playing;
    if (onRun) onRun();
}

bool Shell::clockRuns() const {
    return state == Playing || (state == Paused && spec.screens.pause == PauseMode::timeGoesOn);
}

void Shell::endRun() {
    if (!clockRuns()) return;
    bool challenged = spec.challengeMode() == ChallengeMode::judged && ChallengeUser::Playing(spec);
    if (!record().GameOverUpdate(challenged ? RunKind::challenge : RunKind::normal)) return;
    closePanel();
    state = Ending;
    if (!challenged) {
        if (beforePanel) beforePanel();
        report();
    }
    auto show = [this, challenged] { challenged ? endChallenge() : showResult(); };
    if (panelDelay > 0) after(panelDelay, show);
    else show();
}

void Shell::endChallenge() {
    state = Over;
    record().SendGameOver([](const GameOver*) {}, RunKind::challenge);
    if (auto results = ChallengeResultsController::Get()) results->Show(user());
    ChallengeUser::Remove();
}

// Goes out before the result is shown, so that leaving the game at once costs nothing.
void Shell::report() {
    ++reportsUnderWay;
    record().SendGameOver([&spec = spec](const GameOver* gains) {
        --reportsUnderWay;
        if (gains && spec.gameOver.rewardBox) earn(*gains);
        if (auto shell = stage().find<Shell>()) shell->openRewards();
        else openChest();
    });
}

void Shell::openRewards() {
    if (state == Waiting || state == Over) openChest();
}

void Shell::showResult() {
    state = Over;
    if (showEnd) showEnd();
    else openEnd(user().action > 0);
    openRewards();
    askFarm();
    if (afterReport) afterReport();
}

// Who has never seen the tree has no fruit to open. Without a best there is nothing to judge, though 0 looks like a
// splendid time; and in a game of levels only a passed one counts.
void Shell::askFarm() {
    const int value = user().number(fruitValue);
    const bool passed = spec.form == Form::score || showEnd;
    if (!FarmTreeUser::Data() || value <= 0 || !passed) return;
    FarmTreeUser::UnlockUpdate(fruit, value, [self = Ref(*this)](const FarmTreeUser* tree) {
        if (!tree || tree->error != 0) return;
        if (self && self->task) self->task->done = true, self->task->text = concat("第 ", tree->index, " 颗果子成熟了");
        if (auto effect = VictoryEffectsController::Get()) effect->Show();
    });
}

void Shell::resumeRun() {
    closePanel();
    record().resumeRun();
    state = Playing;
}

void Shell::dropRun() {
    if (state != Playing) return;
    state = Over;
    record().dropRun();
}

}  // namespace Tovani::Game
