/*
 * Runs one level from start to win: builds the board, peacock and buttons, then answers the
 * board's callbacks. A joined or parted pair goes through refreshView to the feathers and the
 * progress share, a win through gameWin to the record and the end of the run. startRun reads the
 * level from the user's record, so moving on means changing that record and leaving for the scene
 * again. In the combined variant the menu is reached through CombinedScreen.
 */
#include "games/brain/cf/main_script.h"

#include "engine/core/concat.h"
#include "games/brain/cf/combined_screen.h"
#include "games/brain/cf/progress.h"
#include "games/brain/cf/variant.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/kit/board_fit.h"
#include "platform/kit/dialogs.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

namespace {

constexpr float toButtons = LinkDot::side / 2 + 164;  // from the middle of the board

// The index isn't checked here; readings passes chosenDifficulty, which is clamped to 0 to 4.
std::string className(int difficulty) {
    static constexpr const char* names[] = {"Beginner", "Medium", "Expert", "Master", "Grandmaster"};
    return names[difficulty];
}

}  // namespace

void MainScript::awake() {
    object().stretched();
    const float middle = raisedMiddle(-140, toButtons + 63), below = middle - toButtons;
    peacock = &object().child("Peacock").at(0, middle + LinkDot::side / 2).add<Peacock>(shell.palette);
    board = &object().child("linkdot").at(0, middle).add<LinkDot>(shell.palette);
    board->onLinked = [this] { refreshView(); };
    board->onWin = [this] { gameWin(); };

    const ButtonRow row{shell, object(), below, 470};
    btnTip = &row.add(-247, {.icon = "light-bulb"}, [this] { OnHints(); });
    row.addRestart(247, [this] { OnRetryClick(); });
    if (shell.user().number("currentLevel") == 0)
        object()
            .child("lb_ins")
            .at(0, below + 100)
            .add<Label>(texts().GetString("lb_ins"), look::body(42, shell.palette.text()));

    // OnHints looks for the dialog controller only when combined is set, so the two have to be
    // created together.
    if (isVariant("combined")) {
        combined = &shell.field().add<CombinedScreen>(*this);
        shell.canvas().add<DialogController>(shell.palette);
    }
    // For players the clock stands still, so that every win has three stars.
    if (isVariant("clock"))
        every(1, 1, [this] {
            if (shell.playing() && timeCount > 0) --timeCount;
        });
}

// The seconds appear once the clock has begun to run down; until then the difficulty's name stands
// in their place.
look::Readings MainScript::readings() const {
    return {.score = concat(shell.user().number("currentLevel") + 1),
            .best = timeCount < levelSeconds ? concat(timeCount, " 秒") : className(chosenDifficulty(shell.user())),
            .bestIcon = "",
            .progress = linkedShare};
}

std::vector<look::Panel::Choice> MainScript::ways() {
    return {{"ui/grid", "关卡", [this] { OnMenu(); }}};
}

void MainScript::startRun() {
    if (combined && CombinedScreen::currentScene != CombinedScreen::all_game) return;
    const GameUser& user = shell.user();
    const auto level = chosenLevel(user);
    if (!level) return shell.leave(MENU);
    board->teaching = chosenDifficulty(user) == 0 && user.number("currentLevel") == 0;
    // Undoes clear, which shrinks the board to nothing.
    board->object().scaled(1);
    board->init(*level);
    btnTip->setUsable(true);
}

void MainScript::clear() { board->object().scaleTo(0, 0.2f); }

void MainScript::refreshView() {
    const GameData& data = board->data();
    std::vector<bool> joined;
    // Colours count from 1, so each lands one place lower in the peacock's list.
    for (int color = 1; color <= data.winLinkCount; ++color) joined.push_back(data.linkedLines[color]);
    peacock->show(joined);
    linkedShare = static_cast<float>(data.linkedCount()) / static_cast<float>(data.winLinkCount);
}

// A purchase or the server's answer may change the count at any time.
void MainScript::update() { btnTip->look.text = HintShop::countText(shell); }

void MainScript::OnRetryClick() {
    if (!board->data().isWin) startRun();
}

void MainScript::OnHints() {
    if (board->data().isWin) return;
    // Without a hint in hand there is nothing to confirm, so useHint runs at once and
    // HintShop::spend decides.
    if (!combined || HintShop::owned(shell) < 1) return useHint();
    shell.canvas().find<DialogController>()->showYesNoDialog("提示", "用一个提示连好一种颜色？", [this] { useHint(); });
}

void MainScript::useHint() {
    if (!HintShop::spend(shell)) return;
    board->showTip();
    refreshView();
    // The last colour is left to the player, who can still buy it.
    const int left = board->data().winLinkCount - board->data().tipUsed;
    // With 5 colours and 4 tips used, left is 1: the button goes off while hints remain, but stays
    // on at zero.
    if (left == 0 || (left == 1 && HintShop::owned(shell) > 0)) btnTip->setUsable(false);
}

void MainScript::gameWin() {
    peacock->spread();
    btnTip->setUsable(false);
    // Has to come before endRun: it sets user.level to the number of the level passed, which the
    // figure and isLast read.
    notePassed(shell.user());
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("LEVEL:", shell.user().level),
                  .stars = starsFor(timeCount),
                  .next = [this] { OnNext(); },
                  .nextText = isLast() ? "选关" : "下一关",
                  .delay = 1.1f});
}

bool MainScript::isLast() const {
    const GameUser& user = shell.user();
    return user.level >= totalLevel[chosenDifficulty(user)];
}

void MainScript::OnNext() {
    if (isLast()) return OnMenu();
    // The number just passed, counted from 1, is the next level's index, counted from 0: passing
    // index 4 makes user.level 5, and index 5 is played next.
    shell.user().set("currentLevel", shell.user().level);
    shell.leave(MAIN);
}

void MainScript::OnMenu() { combined ? combined->loadLevelScene() : shell.leave(MENU); }

}  // namespace Tovani::Game::Brain::CF
