/*
 * Runs one level from opening to result. awake() reads the chosen level and builds the buttons and
 * the board, startRun() begins play or goes back to the world choice, and a solve or a skip ends
 * in OnComplete(). A solve passes through onSolved() first, which stores moves and stars. `at`
 * names the level throughout, and progress is written through Prefs before the result panel is
 * asked for, whose next button leads to OnNext().
 */
#include "games/brain/urb/play.h"

#include "engine/core/log.h"
#include "engine/sound/sound.h"
#include "games/brain/urb/lawn.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_background.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/kit/alerts.h"
#include "platform/kit/period_action.h"

namespace Tovani::Game::Brain::URB {

using namespace engine;

// The base comes first, because its restore() may move the continue point that Selection::of() can
// fall back on. The buttons are made before the level is read, as update() uses their pointers
// even when there is no board.
void ZorezaZodiMainController::awake() {
    FarmScene::awake();
    SetMusic();
    at = Selection::of(shell.user());
    // One number runs through the four worlds, from 1: world 1, level 0 gives 1 * 60 + 0 + 1 = 61,
    // the second entry of the scenery list.
    LevelController.currentLevel().setValue(std::clamp(at.world, 0, Const::NUMWORLD) * Const::NUMLEVEL +
                                            std::clamp(at.level, 0, Const::NUMLEVEL) + 1);
    const int scenery = backgroundFor(LevelController.currentLevel().getValue(), std::array{1, 61, 121, 181});
    object().stretched().add<look::Drawing>(
        [this, scenery](Painter& p, Rect screen) { drawLawn(p, screen, shell.palette, scenery); });
    object().add<Toast>().patience = 2;
    dialogs = shell.canvas().add<DialogController>(shell.palette);
    undoButton = addButton(-2, "ui/undo", "撤销", [this] { gutters->UndoMove(); });
    redoButton = addButton(-1, "ui/redo", "重做", [this] { gutters->RedoMove(); });
    hintButton = addButton(0, "ui/bulb", "", [this] { ShowHint(); });
    addButton(1, "ui/replay", "重来", [this] { askToReplay(); });
    addButton(2, "ui/skip-forward", "跳过", [this] { SkipLevel(); });
    const auto remind = [this] { after(20, [this] { look::refuse(hintButton->object()); }); };
    PeriodAction{.actionName = "ZorezaZodi_hint_reminder",
                 .periodInSeconds = 1800,
                 .startInSeconds = 300,
                 .onActionReached = remind}
        .updateAction();

    const auto level = GetLevel(at);
    // `gutters` stays null here, and startRun() then leaves the scene.
    if (!level) return;
    bestMove = Prefs::bestMove(at);
    gutters = object().child("Board").at(0, boardY()).add<Gutters>(shell.palette, *level);
    gutters->onSolved = [this](float rollSeconds) { onSolved(rollSeconds); };
}

look::IconButton* ZorezaZodiMainController::addButton(int place, const char* icon, const char* caption,
                                                      std::function<void()> tapped) {
    Object& box = object().child().sized(128, 128).at(200 * static_cast<float>(place), boardY() - toButtons);
    auto& button = box.add<look::IconButton>(icon, caption, shell.palette.text());
    button.onTapped = [this, tapped] {
        // Tested at the tap, so the actions can use `gutters` without a check of their own.
        if (shell.playing() && gutters) tapped();
    };
    return &button;
}

void ZorezaZodiMainController::startRun() {
    if (!gutters) {
        logWarning("level ", at.level, " of ", at.mode, " world ", at.world, " can't be read");
        toast("level == null");
        return shell.leave(WORLDS);
    }
    // Selection::of() reads the record first; the settings serve when the record has no mode.
    at.putInto(shell.user());
    Prefs::setContinuePlay(at);
    if (at.world == 0 && at.level == 0)
        gutters->object().child("Hand").add<look::Hand>([this] { return gutters->lesson(); });
}

void ZorezaZodiMainController::update() {
    undoButton->setUsable(gutters && gutters->board().canUndo());
    redoButton->setUsable(gutters && gutters->board().canRedo());
    hintButton->caption = HintShop::countText(shell);
}

void ZorezaZodiMainController::onPause(bool) {
    if (gutters) gutters->letGo();
}

// Undo lowers the move count, since currentMove() follows the history's cursor. Progress is the
// place in the world, 1/60 on level 0 and 1 on level 59. A target of 0 and a best of -1 show as a
// dash.
look::Readings ZorezaZodiMainController::readings() const {
    if (!gutters) return {.score = "", .best = ""};
    const Board& board = gutters->board();
    return {.score = concat(board.currentMove(), " 步"),
            .best = concat("World ", at.world + 1, " · Level ", at.level + 1),
            .bestIcon = "",
            .progress = static_cast<float>(at.level + 1) / Const::NUMLEVEL,
            .counters = {
                {.icon = "bullseye", .text = concat("目标 ", board.targetMove == 0 ? "-" : concat(board.targetMove))},
                {.icon = "trophy", .text = concat("最佳 ", bestMove == -1 ? "-" : concat(bestMove))}}};
}

std::vector<look::Panel::Choice> ZorezaZodiMainController::ways() { return {levelsWay(shell, LEVELS)}; }

// The order decides what is paid: a tap while the hint is still appearing does nothing, a tap on a
// shown hint hides it for free, and otherwise one is spent first, so a refused payment shows
// nothing.
void ZorezaZodiMainController::ShowHint() {
    if (gutters->hintBeginShowing()) return;
    if (gutters->hintShowing()) return gutters->HideHint();
    if (!HintShop::spend(shell)) return;
    gutters->ShowHint();
    sounds().play("perfect");
}

void ZorezaZodiMainController::askToReplay() {
    if (gutters->board().currentMove() == 0) return shell.replay();
    gutters->letGo();
    dialogs->showYesNoDialog("重来", "Do you want to replay the game ?", [this] { shell.replay(); });
}

void ZorezaZodiMainController::SkipLevel() {
    gutters->letGo();
    // The unlocked count is also the index of the newest level: with 5 passed, levels 0 to 4 can
    // be skipped and level 5 gets the dialog.
    if (at.level >= Prefs::GetUnlockedLevel(at.mode, at.world))
        return dialogs->showDialog([this](look::Panel& panel) { fillSkipDialog(panel); });
    gutters->skipped = true;
    // Goes past onSolved(), so the stored best and stars stay as they were. There is no roll to
    // wait for, hence 0.
    OnComplete(0);
}

// Rubies can't be had, so the newest level is never skipped.
void ZorezaZodiMainController::fillSkipDialog(look::Panel& panel) {
    const auto shop = [this] { dialogs->showOkDialog("红宝石商店", "红宝石暂不出售", {}, DialogShow::stack); };
    const auto OnYes = [this] { object().find<Toast>()->ShowMessage("You don't have enough rubies", 2); };
    panel.medal("hatching-chick").title("跳过这一关？").text("新关卡不能跳过，先自己过一次吧");
    panel.go("ui/play", "再想想", [&panel] { panel.close(); })
        .pair({"ui/store", "商店", shop}, {"ui/skip-forward", "跳过", OnYes});
}

// All is saved and reported at once: who leaves while the egg rolls loses nothing.
void ZorezaZodiMainController::onSolved(float rollSeconds) {
    if (!shell.playing()) return;
    const Board& board = gutters->board();
    Prefs::noteSolved(at, board.currentMove(), board.stars());
    // Read again after noteSolved(), so that a new best is shown and recorded: 7 before and 5 now
    // gives 5.
    bestMove = Prefs::bestMove(at);
    shell.user().set("current_move", board.currentMove());
    shell.user().set("best_move", bestMove);
    OnComplete(rollSeconds);
}

// Prefs::OnComplete() must come before the total is taken, or a newly passed level would be
// missing from it. The stars are read from the settings, so a skipped level shows those it earned
// earlier. The panel waits for the roll and half a second more.
void ZorezaZodiMainController::OnComplete(float rollSeconds) {
    Prefs::OnComplete(at);
    at.putInto(shell.user());
    shell.user().total_completed = Prefs::GetCompletedLevel();
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("level ", at.level + 1),
                  .stars = Prefs::GetNumStar(at),
                  .starTimes = {0.7f, 1.2f, 1.7f},
                  .more =
                      [this](look::Panel& panel) {
                          panel.note(shell.user().action > 0 ? "1st-place-medal" : "trophy",
                                     concat("已过 ", shell.user().best_level, " 关"), false);
                      },
                  .next = [this] { OnNext(); },
                  .nextText = at.level < Const::NUMLEVEL - 1 ? "下一关" : "选世界",
                  .delay = rollSeconds + 0.5f,
                  .fanfare = false});
}

// The next play scene finds its level in the record, so it is written before leaving.
void ZorezaZodiMainController::OnNext() {
    if (at.level >= Const::NUMLEVEL - 1) return shell.leave(WORLDS);
    Selection{at.mode, at.world, at.level + 1}.putInto(shell.user());
    shell.leave(MAIN);
}

}  // namespace Tovani::Game::Brain::URB
