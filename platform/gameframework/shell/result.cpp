/*
 * Opens the panel that ends a run, either for a new record or for a setback, and fills it from
 * run.ending and the user's values. Both set `panel` first, then add the figure, the goal and the
 * game's own rows, and call frameResult() last, as it builds on that panel. An answer from the
 * farm may come before or after this, so ripen() both notes the fruit and tells a frame that is
 * already open.
 */
#include "engine/sound/sound.h"
#include "platform/gameframework/panels/mark_row.h"
#include "platform/gameframework/panels/result_frame.h"
#include "platform/gameframework/panels/setback.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/gameframework/reward/reward_box.h"
#include "platform/gameframework/shell.h"
#include "platform/gameframework/value_text.h"

namespace Tovani::Game {

using namespace engine;

namespace {

/// The run's value as the hero of its panel, smaller where it is long. Points run up to it.
void addFigure(look::Panel& panel, const std::string& own, Unit unit, double value) {
    const std::string text = own.empty() ? valueText(unit, value) : own;
    const float width = measureText(text, look::round(look::resultSize)).x;
    // Measured at full size and shrunk only beyond 740: a text 925 wide is shown at 740 / 925 =
    // 0.8 of the size.
    Label& figure = panel.number(look::resultSize * std::min(1.0f, 740 / width));
    if (own.empty() && unit == Unit::points) look::countUp(figure, 0, value);
    else figure.text = text;
}

/// Of several bests the first that the run has raised: by now it stands at the run's value.
const Best& raisedBest(const GameSpec& spec, const GameUser& user, const Best& own) {
    const auto raised = std::ranges::find_if(spec.bests(), [&](const Best& best) {
        const double value = user[best.value].toDouble();
        // Without the test for above 0, a mode never played would match, with both its value and
        // its best at 0.
        return user.meets(best.when) && value > 0 && value == user[best.best].toDouble();
    });
    return raised == spec.bests().end() ? own : *raised;
}

/// A game may clear the run's value behind its result: only what the server changes is followed.
std::function<Mark()> asOpened(std::function<Mark()> read) {
    // The first reading is taken when the panel is built. If the game then sets its 150 points to
    // 0, the text with the best or target stays the same and the opened mark is kept, gap and all.
    // A ripened fruit changes the text, and the new mark comes through. So a mark's text must not
    // contain the run's value.
    return [read, opened = read()] {
        const Mark now = read();
        return now.text == opened.text ? opened : now;
    };
}

}  // namespace

void Shell::closePanel() {
    if (panel) panel->close();
    panel = nullptr;
    // Undoes what comeToRest() did to the music, and does no harm where no panel is open.
    sounds().lowerMusic(false);
}

void Shell::addOwnRows(look::Panel& result) {
    const Ending& ending = run.ending;
    if (!ending.facts.empty()) result.chips(ending.facts);
    if (ending.more) ending.more(result);
    for (const auto& own : ending.buttons) result.button({.text = own.text, .icon = own.icon}, own.tapped);
}

// A game of levels has other runs too, which don't count for its fruit.
void Shell::addGoal(look::Panel& result) {
    // Holds a copy of the goal, as `goal` may be replaced while the row still reads it.
    if (goal && spec.form == Form::score)
        MarkRow::onto(result, asOpened([this, aim = *goal] { return goalMark(aim, aim.value); }));
}

void Shell::playAgain() {
    if (GameoverRewardController::isInFront()) return;  // it has opened under the finger
    // Called through a copy: it may start a new run, and startRun() empties `run` together with
    // the function stored in it.
    if (auto own = run.ending.replay) own();
    else replay();
}

void Shell::frameResult(look::Panel::Choice on, bool chest) {
    const ResultFrame::Ways ways{std::move(on), [this] { goHome(); }, [this] { leave("FarmTree"); }};
    ResultFrame& frame = ResultFrame::open(*panel, ways, chest || earnings::isWaiting(), run.revivable);
    resultFrame = frame.object();
    // The fruit may have ripened during the run, before there was a frame to tell.
    if (run.ripened) frame.leadToTree();
}

void Shell::ripen(int fruit) {
    run.ripened = fruit;
    if (resultFrame) resultFrame->find<ResultFrame>()->leadToTree();
}

void Shell::openRecord() {
    const Ending& ending = run.ending;
    // A best that endRun() has put aside as unmarked goes first; otherwise the one that the run
    // has raised is shown, which need not be that of best().
    const Best& own = run.unmarked ? *run.unmarked : raisedBest(spec, user(), best());
    auto& p = look::Panel::onto(*front, palette, 0.93f);
    panel = p;
    p.medal("1st-place-medal").title(ending.title.empty() ? "新纪录" : ending.title, look::sectionSize, look::berry);
    p.object().find("Medal")->tagged("GameoverCrown");
    addFigure(p, ending.figure, spec.unitOf(own.value), user()[own.value].toDouble());
    // With 80 stored as the previous best, the line tells of 80. Without one, a game with its own
    // figure shows the best instead; a game that keeps no previous best says nothing, and one
    // whose previous best is still 0 calls this its first record.
    const bool before = !own.previous.empty() && user()[own.previous].toDouble() > 0;
    // The figure over it is mostly the best itself; not every game knows the one before.
    const std::string mark = before                   ? "上次" + bestText(own.previous)
                             : !ending.figure.empty() ? bestText(own.best)
                             : own.previous.empty()   ? ""
                                                      : "第一个纪录";
    const bool both = !ending.reason.empty() && !mark.empty();
    // The separator is only for two texts; otherwise one of them is empty and joining them gives
    // the other alone.
    const std::string told = both ? ending.reason + " · " + mark : ending.reason + mark;
    p.text(ending.tellsBest ? ending.reason : told, look::body(look::noteSize, look::ink2));
    addGoal(p);
    addOwnRows(p);
    // A best without `marks` opens no chest, though frameResult() may still ask for one if
    // earnings are waiting.
    const bool chest = run.rewarded && spec.gameOver.rewardBox && own.marks;
    frameResult({"ui/replay", "再来一次", [this] { playAgain(); }}, chest);
    p.veil().child("Confetti").add<look::Bursts>(palette).confetti();
    sounds().play("cheer");
}

void Shell::openSetback() {
    const Ending& ending = run.ending;
    const Best& own = best();
    const double value = user()[own.value].toDouble();
    // `lost` only says that the ending gives a reason, whatever its outcome.
    const bool timed = spec.gameOver.lowerIsBetter, lost = !ending.reason.empty();
    auto& p = look::Panel::onto(*front, palette, 0.88f);
    panel = p;
    pictureSetback(p, spec.friendIcon, lost ? ending.reason : timed ? "完成啦，还能更快吗？" : "再试一次吧！", lost);
    p.title(ending.title.empty() ? "游戏结束" : ending.title, look::sectionSize);
    // A time of 0 is none and gets no figure, unless the game brings its own text; 0 points are
    // shown.
    if (!timed || value > 0 || !ending.figure.empty()) addFigure(p, ending.figure, spec.unitOf(own.value), value);
    if (!ending.tellsBest) MarkRow::onto(p, asOpened([this] { return bestMark(); }), 32);
    addGoal(p);
    addOwnRows(p);
    frameResult({"ui/replay", "再来一次", [this] { playAgain(); }});
    sounds().play("gameover");
}

}  // namespace Tovani::Game
