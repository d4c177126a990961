/*
 * Turns the player's stored numbers into what a run shows of them: the marks that panels carry,
 * and the readings and meter of the HUD. best() picks the entry of the spec that fits the current
 * mode, and findGoal() works out what the run aims at, an open challenge before a locked fruit.
 * The shell keeps that goal when a run starts and looks again at its result; goalMark() and
 * updateHud() judge by it. A negative target stands for a goal that is met by staying low, so both
 * take its absolute value.
 */
#include "engine/core/capped_sum.h"
#include "engine/core/concat.h"
#include "engine/scene/ornaments.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/panels/mark_row.h"
#include "platform/gameframework/shell.h"
#include "platform/gameframework/value_text.h"

namespace Tovani::Game {

using namespace engine;

namespace {

/// Puts the way from `value` to `aim` into the mark. A time of 0 is none.
Mark measured(Mark mark, Unit unit, double value, double aim, bool lowerIsBetter) {
    // Above 0 as long as the aim isn't reached, whichever way is better. A best time of 40 and a
    // run of 50 leave 10, a share of 40 / 50 = 0.8; 150 of 200 points leave 50, a share of 0.75.
    const double missing = lowerIsBetter ? value - aim : aim - value;
    // Has to come before the division by the value, and leaves the gap unset.
    if (lowerIsBetter && value <= 0) return mark.share = 0.0f, mark;
    mark.share = missing <= 0 ? 1 : static_cast<float>(lowerIsBetter ? aim / value : value / aim);
    if (missing > 0) mark.gap = (lowerIsBetter ? "慢了 " : "还差 ") + differenceText(unit, missing);
    return mark;
}

/// Some games of levels don't count the passed ones.
bool countsLevels(const GameSpec& spec) { return spec.gameOver.completion.total != Total::none; }
std::string levelsPassed(const GameSpec& spec, const GameUser& user) {
    return concat("已过 ", user.number(spec.shownValue()), " 关");
}

}  // namespace

// The first entry whose condition the user meets wins, so their order in the spec matters. The
// list must not be empty, as its first entry is the fallback.
const Best& Shell::best() {
    auto own = std::ranges::find_if(spec.bests(), [this](const Best& best) { return user().meets(best.when); });
    return own == spec.bests().end() ? spec.bests()[0] : *own;
}

std::string Shell::textOf(Name field) { return valueText(spec.unitOf(field), user()[field].toDouble()); }

std::string Shell::bestText(Name field) {
    if (!spec.gameOver.lowerIsBetter) return "最佳 " + textOf(field);
    // A stored time of 0 means that there is none yet, so it must not be shown as a best.
    return user()[field].toDouble() > 0 ? "最快 " + textOf(field) : "越快越好";
}

// A total of levels is raised by their best, where that is what it counts.
bool Shell::ripens() {
    const bool follows = spec.farmValue() == "total_completed" && spec.gameOver.completion.total == Total::bestLevel;
    // Where no entry raises the farm's value, the search finds nothing and every mode counts.
    const auto raised = std::ranges::find(spec.bests(), follows ? "best_level" : spec.farmValue(), &Best::best);
    return raised == spec.bests().end() || user().meets(raised->when);
}

// Only a run counts that was launched from the tree as its current fruit, and in the mode whose best the tree judges.
std::optional<Shell::Goal> Shell::findGoal() {
    // Before the start an open challenge is enough; later the run itself must be one, or the goal
    // would be taken from a challenge that it isn't played for.
    if (state == Waiting ? ChallengeUser::IsOpenIn(spec) : ChallengeUser::Playing(spec)) {
        const ChallengeUser& challenge = *ChallengeUser::Data();
        const int target = static_cast<int>(challenge.target.toInt());
        const int wins = cappedSum(target, 1);  // the target itself doesn't
        // The sign carries the direction: an ascending target of 100 becomes 101, any other of 30
        // becomes -30.
        return Goal{challenge.asc ? wins : -std::abs(target), spec.challenge.value, aimText(challenge)};
    }
    const auto fruit = FarmTreeUser::GetFruitUser(spec.dappid);
    if (!fruit || !fruit->locked || !FarmTreeUser::CountsFor(spec.dappid)) return {};
    const auto raised = std::ranges::find(spec.bests(), spec.farmValue(), &Best::best);
    // Follows the run's own value behind the farm's best, so that the meter moves during the run
    // and not only once the best is raised.
    return Goal{.target = spec.shownTarget(fruit->target),
                .value = raised == spec.bests().end() ? spec.shownValue() : raised->value,
                .counts = spec.form == Form::level || ripens()};  // its start leads to the levels
}

Mark Shell::startMark() {
    const Name field = spec.bests()[0].best;
    if (spec.gameOver.lowerIsBetter) return {"stopwatch", bestText(field)};
    if (spec.form == Form::level) return {"trophy", countsLevels(spec) ? levelsPassed(spec, user()) : textOf("level")};
    if (spec.unitOf(field) == Unit::level) {
        const Name level = spec.bests()[0].value;  // a saved run may be further than any that has ended
        // With no best yet, a run saved at level 1 isn't above max(1, 0) and the mark says that
        // there is no record; one saved at level 7 against a best of 5 is told as reached.
        if (game->hasSavedRun() && user().number(level) > std::max(1, user().number(field)))
            return {"trophy", "已到" + textOf(level)};
        return {"trophy", user().number(field) > 0 ? bestText(field) : "还没有纪录"};
    }
    return {"trophy", fill("最高分：{0}", textOf(field))};
}

Mark Shell::bestMark() {
    const Best& own = best();
    const double value = user()[own.value].toDouble(), aim = user()[own.best].toDouble();
    if (aim <= 0) return {"trophy", "第一个纪录等你来创造"};
    Mark mark =
        measured({"trophy", bestText(own.best)}, spec.unitOf(own.best), value, aim, spec.gameOver.lowerIsBetter);
    // measured() gives a full share without a gap here, which leaves room for these words.
    if (value == aim) mark.gap = "追平了！";
    return mark;
}

Mark Shell::goalMark(Goal aim, Name field) {
    if (!aim.challenge.empty()) {
        if (state == Waiting && !ChallengeUser::IsOpenIn(spec)) return {"wrapped-gift", "0元挑战已过期，去商城再选"};
        const Mark mark{"wrapped-gift", "0元挑战 " + aim.challenge};
        if (!underWay()) return mark;
        // The run's value is read anew at each call, and the sign of the target chooses which way
        // measured() counts.
        return measured(mark, spec.unitOf(aim.value), user()[aim.value].toDouble(), std::abs(aim.target),
                        aim.target < 0);
    }
    const std::string icon = concat("berry-", nameOf(spec.palette));
    // Asked before the other cases of the fruit, as ripen() may set it while a panel is open and
    // the old target then no longer matters.
    if (run.ripened > 0) {
        const bool all = FarmTreeUser::IsComplete();
        return {.icon = icon,
                .text = all ? "整棵树都成熟了" : concat("第 ", run.ripened, " 颗果子解锁了"),
                .reached = true};
    }
    if (FarmTreeUser::IsUnheard(spec.dappid))
        return {icon, BaseUser::IsSignedIn() ? "过关啦，联网后解锁下一颗" : "过关啦，登录后解锁下一颗"};
    if (!aim.counts) return {icon, "这个模式不算果子"};
    const Unit unit = spec.unitOf(spec.farmValue());
    const int target = std::abs(aim.target);
    // Measures the field that the caller names, while a challenge above reads the value of its own
    // goal.
    return measured({icon, (aim.target < 0 ? "果子 低于" : "果子目标 ") + valueText(unit, target)}, unit,
                    user()[field].toDouble(), target, aim.target < 0);
}

bool Shell::hasBestPoints() {
    const Best& own = best();
    return !spec.gameOver.lowerIsBetter && spec.unitOf(own.value) != Unit::level && user()[own.best].toDouble() > 0;
}

// Equal isn't above: a run that only ties its best hasn't passed it.
bool Shell::isAbove(const Best& best) { return user()[best.value].toDouble() > user()[best.best].toDouble(); }
bool Shell::marksBest() { return !isForProduct() && spec.screens.showsScore && hasBestPoints(); }

void Shell::updateHud() {
    engine::Ornaments::needed = state == Playing || state == Settling;
    if (!game) return;
    // The game's readings replace the HUD's in each frame. What follows mostly fills in what the
    // game has left unset, so its own texts win.
    look::Readings& own = top->own = game->readings();
    if (!spec.screens.showsScore) {
        // An empty text still counts as set, which keeps the defaults further down from filling
        // it.
        own.score = own.score.value_or("");
        own.best = own.best.value_or("");
    }
    const bool challenged = isForProduct();
    // Overrides even a best that the game has given itself.
    if (challenged) own.best = goal->challenge, own.bestIcon = "ui/gift";
    if (spec.form == Form::level) {
        if (!own.score) own.score = textOf("level");
        if (!own.best) own.best = countsLevels(spec) ? levelsPassed(spec, user()) : "";
        top->towardsBest = !ripens();
        return;
    }

    const Best& played = best();
    const Name shown = challenged ? goal->value : played.value;  // some are judged by another value
    const Unit unit = spec.unitOf(shown);
    const bool lower = spec.gameOver.lowerIsBetter;
    const double value = user()[shown].toDouble(), record = user()[played.best].toDouble();
    top->score = value;
    // Points get no text here, as they reach the HUD as the number in top->score.
    if (!own.score && unit != Unit::points) own.score = textOf(shown);
    if (!own.best) own.best = lower || record > 0 ? bestText(played.best) : "";
    if (playing() && marksBest()) {
        // With a record of 100, a value of 120 passes it. At 100 the sign stays if the run has
        // already reported a new best, and is taken back if it hasn't; below 100 it is always
        // taken back.
        if (value > record) top->passBest();
        else if (value < record || !run.newBest) top->loseBest();  // it stands there once a report has raised it
    }

    // The meter fills towards the goal, or else the best; where time is the value, it shows what is left of it.
    const bool aims = goal && goal->counts;
    const double aim = aims ? std::abs(goal->target) : record, now = aims ? user()[goal->value].toDouble() : value;
    // 45 of 60 points fill 0.75, and 15 of 60 seconds leave 1 - 0.25 = 0.75. Without an aim the
    // meter stays at 0, which also avoids dividing by it.
    top->progress = aim <= 0 ? 0 : static_cast<float>(lower ? 1 - now / aim : now / aim);
    top->towardsBest = !aims && (!own.progress || !ripens());
}

}  // namespace Tovani::Game
