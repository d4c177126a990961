#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/challenge/challenge_results.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/gameframework/reward/victory_effect.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

static Ref<Shell> askingFarm;  // reports in mid-run may follow each other faster than it answers

/// Whether the game's saved run has been told and paid.
static std::string toldKey(const GameSpec& game) { return concat(game.dappid, "Told"); }

void Shell::startRun(Start how) {
    if (state == Playing) return;
    if (!game->mayStart()) return refuseStart();
    closePanel();
    if (isHome() || isSide()) return loadPlay(spec.playScene(), how);
    Time::scale = 1;
    top->forgetRun();
    run = {};
    state = Playing;
    standStill(false);
    const bool hasSaved = game->hasSavedRun() && !ChallengeUser::IsOpenIn(spec);
    run.reported = hasSaved && settings().getInt(toldKey(spec)) != 0;
    if (hasSaved && how == Start::saved) {
        record().continueRun();
        game->continueRun();
    } else {
        if (hasSaved) {  // it is given up, and has got as far as the start panel has said
            record().updateInRun();
            sendEnd();
            run = {};
            user().action = 0;
        }
        if (!ChallengeUser::IsOpenIn(spec)) settings().remove(toldKey(spec));  // a saved run outlasts it
        record().startRun(how == Start::replay);
        game->startRun();
    }
    goal = findGoal();  // the game has set its mode by now
    if (isForProduct()) run.from = user()[spec.challenge.value].toDouble();
}

void Shell::refuseStart() {
    if (panel || isSide()) return;
    if (hasHome()) return goHome();
    openStart();
}

bool Shell::clockRuns() const {
    return state == Playing || (state == Paused && spec.screens.pause == PauseMode::timeGoesOn);
}

void Shell::endRun(Ending how) {
    if (!clockRuns()) return;
    run.heldEnd = {};
    const auto passed = std::ranges::find_if(
        spec.bests(), [this](const Best& best) { return user().meets(best.when) && isAbove(best); });
    const bool unreported = passed != spec.bests().end() && !passed->marks && passed->value == "score";
    if (!run.newBest) run.unmarked = unreported ? passed : nullptr;
    // A loss ends a challenge also where it is no play.
    const bool lost = how.outcome == Outcome::lost, challenged = (how.counts || lost) && ChallengeUser::Playing(spec);
    if (!how.counts) record().dropRun();
    else if (!(lost ? record().loseRun() : record().GameOverUpdate(challenged ? RunKind::challenge : RunKind::normal)))
        return;
    run.ending = std::move(how);
    // A second life may have cost some of what made the best.
    const auto stands = [this](const Best& best) {
        return user()[best.value].toDouble() >= user()[best.best].toDouble() || spec.gameOver.lowerIsBetter;
    };
    const bool anyStands = run.unmarked ? stands(*run.unmarked) : std::ranges::any_of(spec.bests(), stands);
    run.newBest = unreported || (run.newBest && anyStands);
    closePanel();
    state = Settling;
    if (challenged) return endChallenge();
    // Asked now, as a registration's late answer settles what was reached.
    const bool mayHaveEarned = user().action > 0 || (spec.form == Form::score && run.ending.outcome == Outcome::over);
    run.rewarded = run.ending.counts && !lost && !run.reported && run.ending.chest && mayHaveEarned;
    if (run.ending.counts && !lost) sendEnd();
    comeToRest([this] { showResult(); });
}

// A run is told and paid once, by its first end. What it reached after a revive goes with the next registration.
// During a pause its report is put by, and taken back when the run goes on to an end.
void Shell::sendEnd(bool paused) {
    if (!run.putBy.empty()) run.reported = !takeBack(std::exchange(run.putBy, {}));
    const bool tells = record().hasReport();
    if (run.reported && tells) record().registerSoon();
    else if (!paused) sendReport();
    else if (tells) run.putBy = keepReport(record(), chestOfRun());
    if (paused) return;
    run.newBest = run.newBest || user().action > 0;
    run.reported = run.reported || tells;
}

// Goes out before the result is shown, so that leaving the game at once costs nothing.
void Shell::sendReport() { earnings::collect(record(), chestOfRun()); }

Chest Shell::chestOfRun() const { return spec.gameOver.rewardBox && run.ending.chest ? Chest::opens : Chest::none; }

// The result is on the disk before anything is shown: a won product isn't lost with the app.
void Shell::endChallenge() {
    record().SendGameOver([](const GameOver*) {}, RunKind::challenge);
    const bool lost = run.ending.outcome == Outcome::lost;
    const ChallengeUser result = ChallengeUser::End(lost ? 0 : user()[spec.challenge.value].toDecimal());
    const bool timeless = !result.asc && result.score <= 0;  // a time of 0 is none
    comeToRest([this, result, reason = lost || timeless ? run.ending.reason : ""] {
        if (auto results = ChallengeResultsController::Get()) results->Show(spec, result, reason);
    });
}

// The play comes to rest; then `show` opens what follows it.
void Shell::comeToRest(std::function<void()> show) {
    sounds().lowerMusic(true);  // until the result is left
    auto over = [this, show = std::move(show)] {
        state = Over;
        Time::scale = 1;
        show();
        game->onResult();
    };
    const float delay = run.ending.delay.value_or(spec.screens.panelDelay);
    if (delay > 0) after(delay, std::move(over));
    else over();
}

void Shell::tellProgress() {
    if ((!underWay() && !isBetweenSteps()) || ChallengeUser::Playing(spec)) return;
    record().updateInRun();
    run.newBest = run.newBest || user().action > 0;
    sendReport();
    askFarmInRun();
}

void Shell::showResult() {
    if (!run.ripened) goal = findGoal();  // the tree may have come during the run
    switch (run.ending.outcome) {
        case Outcome::over: run.newBest ? openRecord() : openSetback(); break;
        case Outcome::passed: openPassed(); break;
        case Outcome::lost: openLost(); break;
    }
    earnings::show();
    if (isJudged()) askFarm();
}

// In a game of levels only a passed one counts for the farm.
bool Shell::isJudged() const {
    const Outcome outcome = run.ending.outcome;
    const bool good = outcome == Outcome::passed || (outcome == Outcome::over && spec.form == Form::score);
    return run.ending.counts && good && !isForProduct();
}

// What the screen has said: the ring round the fruit is full, the product won, the best passed. Levels and times are
// none before their end, and what never ends tells of itself.
bool Shell::hasReached() {
    if (!underWay() || spec.gameOver.lowerIsBetter || !spec.screens.offersReplay) return false;
    if (spec.form == Form::level) return best().value == "score" && isAboveBest();  // one of its modes may count points
    if (ChallengeUser::Playing(spec)) {
        const Decimal value = user()[spec.challenge.value].toDecimal();
        return value.toDouble() > run.from && ChallengeUser::Data()->isWonBy(value);
    }
    const bool full = goal && goal->counts && user()[goal->value].toDouble() >= goal->target;
    return run.newBest || full || (marksBest() && isAboveBest()) || top->showsRecord();
}

// It holds for whoever leaves the run, too, or is called away and may not come back.
void Shell::keepReached(Leaving why) {
    const bool paused = why == Leaving::appPaused;
    // Who tries for a product leaves many a run before its end. A best counts as it does there: without a chest.
    const bool forProduct = underWay() && ChallengeUser::Playing(spec) && spec.challenge.updatesRecord;
    if (forProduct && ((hasBestPoints() && isAboveBest()) || top->showsRecord() || run.newBest)) {
        record().updateInRun();
        if (paused) record().registerSoon();
        else record().SendGameOver([](const GameOver*) {}, RunKind::challenge);
    }
    if (!hasReached()) return;
    if (ChallengeUser::Playing(spec)) {
        ChallengeUser::End(user()[spec.challenge.value].toDecimal());
        return ChallengeUser::TellUnheard();
    }
    const bool mayRipen = spec.form == Form::score;  // points open neither chest nor fruit in a game of levels
    run.ending.chest = run.ending.chest && mayRipen;
    record().updateInRun();
    sendEnd(paused);
    if (mayRipen) askFarmInRun();
    if (game && game->hasSavedRun()) settings().setInt(toldKey(spec), run.reported || !run.putBy.empty());
    settings().save();
}

void Shell::askFarmInRun() {
    if (FarmTreeUser::awaits(spec.dappid)) askFarm();
}

// Without a best there is nothing to judge, though 0 looks like a splendid time.
void Shell::askFarm() {
    const Ending& ending = run.ending;
    const Name fruit = ending.fruit.empty() ? spec.dappid : Name(ending.fruit);
    const int value = user().number(ending.fruitValue.empty() ? spec.farmValue() : Name(ending.fruitValue));
    if (!FarmTreeUser::CountsFor(fruit) || value <= 0 || askingFarm) return;
    askingFarm = *this;
    FarmTreeUser::UnlockUpdate(fruit, value, [self = Ref(*this)](const FarmTreeUser* tree) {
        askingFarm = nullptr;
        if (!tree || tree->error != 0) return;
        BaseUser::Refresh([](const BaseUser*) {});  // the fruit's water
        if (self) self->ripen(tree->index);
        if (auto effect = VictoryEffectsController::Get()) effect->Show();
    });
}

void Shell::resumeRun() {
    closePanel();
    record().reviveRun();
    run.revivable = false;
    state = Playing;
}

}  // namespace Tovani::Game
