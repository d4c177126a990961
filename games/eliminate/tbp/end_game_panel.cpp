/*
 * Chooses the result for a finished run and hands it to the shell, with the ways on as callbacks.
 * updateInfo tells classic runs from levels, and completed levels from failed ones. A completed
 * level stores its stars and leads to the next; a failed one may offer more time for gems, which
 * continues the same run through the manager and then tells the owner by onContinued.
 */
#include "games/eliminate/tbp/end_game_panel.h"

#include "engine/core/concat.h"
#include "games/eliminate/tbp/progress.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/panels/timed_offer.h"
#include "platform/gameframework/revive.h"
#include "platform/kit/coin_store.h"
#include "platform/kit/dialogs.h"
#include "platform/kit/number_text.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::concat;

namespace {

constexpr int CONTINUE_COST = 2, continueSeconds = 30, continueWait = 7;

void onNextClick(int level) {
    // After the last level the current one stays as it is, and the way leads to the level home
    // instead of the board.
    if (level < levelCount) setCurrentLevel(level + 1);
    Sences::LoadScene(level < levelCount ? "TetrominoLevelMain" : "TetrominoLevelHome");
}

}  // namespace

void EndGamePanel::updateInfo() {
    // The mode is asked first, so completed counts for levels only.
    if (manager.isClassicMode()) showClassic();
    else if (manager.completed) showCompleted(currentLevel());
    else showFailed();
}

void EndGamePanel::showClassic() {
    // The figures are read when the callback is called, not when it is made. It holds this panel,
    // which must live until then.
    const auto figures = [this](look::Panel& panel) {
        panel.chips({{"high-voltage", "速度", concat(manager.difficulty)},
                     {"stopwatch", "TIME", clockText(manager.passTime)},
                     {"brick", "行数", concat(manager.line)},
                     {"trophy", "最多行数", concat(shell.user().number("best_line"))}});
    };
    shell.endRun({.title = "Game Over", .reason = "方块堆到顶了", .more = figures});
}

// Shared by both results of a level: a failed one shows all four, a completed one only the first
// two, so their order matters.
std::vector<look::Panel::Fact> EndGamePanel::factsOfLevel() const {
    return {{"stopwatch", "REMAINING TIME", clockText(manager.remainTime())},
            {"brick", "行数", concat(manager.line)},
            {"star", "得分", concat(manager.score)},
            {"high-voltage", "速度", concat(manager.difficulty)}};
}

void EndGamePanel::showFailed() {
    shell.endRun({.outcome = Outcome::lost,
                  .title = "Game Over",
                  .reason = manager.isToppedOut() ? "方块堆到顶了" : "时间用完了",
                  .facts = factsOfLevel(),
                  .more = [this](look::Panel& result) { offerContinue(result); },
                  .counts = false});  // its start was counted
}

// More time costs gems, and a star. It is no use to a board that is full.
void EndGamePanel::offerContinue(look::Panel& result) {
    // A run that ended for another reason than time gets no offer, nor does one with a single star
    // left, as it could not give one up.
    if (!manager.timeUp || manager.isToppedOut() || manager.stars() == 1) return;
    // Passed on as what to do once revived. The run is continued before onContinued is told, so
    // its listener finds the manager running again.
    const auto goOn = [this] {
        buyItem().setValue(1);
        manager.continueRun(continueSeconds);
        onContinued();
    };
    auto yes = reviveButton(shell, {.trade = {std::string(shell.spec.dappid), CONTINUE_COST, GemExchangeType::buyProps},
                                    .tooPoor = "幸运宝石余额不足！",
                                    .revived = goOn});
    yes.text = "YES";
    result.text(concat("用 ", CONTINUE_COST, " 颗宝石再玩 ", continueSeconds, " 秒？"));
    addTimedOffer(result, yes, continueWait);
}

void EndGamePanel::showCompleted(int level) {
    // Stored before the result is shown, so that leaving from there by any way keeps the stars.
    setNumStar(level, manager.stars());
    auto& dialogs = shell.canvas().add<DialogController>(shell.palette);
    // Asks before replaying. The dialogs belong to the canvas, not to this function, so the
    // reference still holds when the button is pressed.
    const auto onReplayClick = [this, &dialogs] {
        dialogs.showYesNoDialog("", "Do you want to replay the game ?", [this] { shell.replay(); });
    };
    const auto facts = factsOfLevel();
    shell.endRun({.outcome = Outcome::passed,
                  .title = "Completed",
                  .figure = concat("第", level, "关 · ", manager.score, "分 · 速度", manager.difficulty),
                  .stars = manager.stars(),
                  .starTimes = {0.6f, 1.0f, 1.4f},
                  .facts = {facts[0], facts[1]},
                  .next = [level] { onNextClick(level); },
                  .nextText = level < levelCount ? "下一关" : "完成",
                  .replay = onReplayClick,
                  .fruit = "tetrominoLevel",
                  .fruitValue = "best_level"});
}

}  // namespace Tovani::Game::Eliminate::TBP
