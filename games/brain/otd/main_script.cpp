/*
 * Runs the play scene: awake() builds the board, the buttons and the hint controller, and
 * initData() loads the current level into the board. The board reports back through two callbacks,
 * one leading to gameWin(), the other marking the retry button. A hint goes from the panel through
 * closeTip() to showTip(), which pays, remembers the answer and loads the level again. After a win
 * the progress is stored, and OnNext() picks the following level and reloads the scene.
 */
#include "games/brain/otd/main_script.h"

#include "engine/core/concat.h"
#include "games/brain/otd/game_manager.h"
#include "games/brain/otd/night.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/board_fit.h"
#include "platform/look/live_label.h"

namespace Tovani::Game::Brain::OTD {

using namespace engine;

namespace {

constexpr float toButtons = 690;  // from the middle of the leaf
constexpr int clockStart = 90;

}  // namespace

void MainScript::awake() {
    // Comes before anything asks for cLevel(), which would otherwise settle on a level from the
    // older count.
    GameManager::restore(shell.user().total_completed);
    object().stretched();
    object().child("Night").stretched().add<Night>(shell.palette);

    const float middle = raisedMiddle(-110, toButtons + 63), below = middle - toButtons;
    board = &object().child("chessboard").at(0, middle).add<DragDraw>(shell.palette);
    board->onWin = [this] { gameWin(); };
    board->onFailed = [this] { btnRetry->look.kind = look::Kind::Go; };

    const ButtonRow row{shell, object(), below, 470};
    btnTip = &row.add(-247, {.icon = "light-bulb"}, [this] { showTipPanel(); });
    btnRetry = &row.addRestart(247, [this] { OnRetryClick(); });
    tipController = &object().child("FreeHint").add<TipController>(shell);
    // The panel's content is chosen when it opens, so a hint granted meanwhile needs a new one. It
    // has to be closed first, as showTipPanel() returns at once while a panel is there.
    tipController->onGranted = [this] {
        if (!tipPanel) return;
        closeTip();
        showTipPanel();
    };
    if (GameManager::cLevel() == 0)
        object()
            .child("lb_ins")
            .at(0, below + 94)
            .add<Label>(texts().GetString("lb_ins"), look::body(42, shell.palette.text()));
}

void MainScript::start() {
    every(1, 1, [this] {
        // At 0 the clock just stands still; the figure can still be finished.
        if (shell.playing() && timeCount > 0) --timeCount;
    });
}

look::Readings MainScript::readings() const {
    return {.score = concat(texts().GetString("level"), " ", GameManager::cLevel() + 1),
            .best = concat(timeCount, " 秒"),
            .bestIcon = "ui/stopwatch",
            .progress = static_cast<float>(timeCount) / clockStart};
}

std::vector<look::Panel::Choice> MainScript::ways() { return {levelsWay(shell, MENU)}; }

// Serves the start, a retry and a bought hint alike. It leaves timeCount alone, so a retry goes on
// with the time that is left. A level without a readable line leads to the menu.
void MainScript::initData() {
    const auto lines = Datas::getData();
    const int index = GameManager::cLevel();
    const auto level = index < std::ssize(lines) ? Level::read(lines[index]) : std::nullopt;
    if (!level) {
        Sences::LoadScene(MENU);
        return;
    }
    board->teaching = index == 0;
    board->init(*level);
    // A bought answer returns on every restart of the level without being paid for again, until
    // win() drops it. It replaces the teaching of the first level.
    if (answers.has(index)) board->teaching = false, board->showTip();
    btnTip->setUsable(true);
    btnRetry->look.kind = look::Kind::Plain;
}

// In every frame: a purchase or the server's answer may change the count at any time.
void MainScript::refreshView() { btnTip->look.text = board->showsTip() ? "照答案重画" : HintShop::countText(shell); }

void MainScript::showTipPanel() {
    if (tipPanel) return;
    // While the answer is on the board the same button starts the drawing over instead of offering
    // another hint.
    if (board->showsTip()) return initData();
    board->letGo();
    board->isLock = true;
    look::Panel& panel = look::Panel::onto(shell.canvas(), shell.palette);
    tipPanel = panel;
    panel.medal("light-bulb").title(texts().GetString("askTip"));
    if (HintShop::owned(shell) > 0) {
        panel.text(concat("还有 ", HintShop::owned(shell), " 个提示"), look::body(look::bodySize, look::ink2));
        panel.go("ui/eye", texts().GetString("btnyes"), [this] { yesHandler(); });
    } else {
        panel.space(56, 16).add<look::LiveLabel>(
            [this] { return concat(texts().GetString("nextTip"), tipController->secondsLeft(), " seconds"); },
            look::body(look::bodySize, look::ink2));
        panel.go("ui/cart", "提示商店", [this] {
            closeTip();
            HintShop::open(shell);
        });
    }
    panel.button({.text = texts().GetString("btnno")}, [this] { noHandler(); });
    panel.onBackKey([this] { noHandler(); }).open();
}

void MainScript::OnRetryClick() {
    // A finished figure stays, since a restart would wipe it while the end of the run is pending.
    if (!board->data().isWin()) initData();
}

void MainScript::yesHandler() {
    closeTip();
    showTip();
}

// Every way out of the panel passes here, as the board stays locked until this runs.
void MainScript::closeTip() {
    board->isLock = false;
    if (tipPanel) tipPanel->close();
    tipPanel = nullptr;
}

void MainScript::showTip() {
    if (!HintShop::spend(shell)) return;
    // Has to precede initData(), which shows the answer only if it finds it kept. If the payment
    // fails nothing changes.
    answers.keep(GameManager::cLevel());
    initData();
    tipController->hintUsed();
}

void MainScript::gameWin() {
    const int level = GameManager::cLevel(), links = static_cast<int>(board->data().level().links.size());
    const int earned = stars(links, timeCount);
    btnTip->setUsable(false);
    // Goes before win(): a restored level gets three stars, and win() then keeps the higher of
    // both numbers.
    GameManager::restore(shell.user().total_completed);  // an answer may have come meanwhile
    GameManager::win(level, timeCount, earned);
    shell.user().level = level;
    shell.user().total_completed = GameManager::levelPassed();
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("第 ", level + 1, " 关"),
                  .stars = earned,
                  .facts = {{"stopwatch", "剩下", concat(timeCount, " 秒")},
                            {"trophy", "最佳", concat(GameManager::score(level), " 秒")},
                            {"star", "已过", concat(GameManager::levelPassed(), " 关")}},
                  .next = [this] { OnNext(); },
                  .nextText = level + 1 < totalLevel ? "下一关" : "从头再来",
                  .delay = 1.5f});
}

void MainScript::OnNext() {
    const int level = GameManager::cLevel();
    // The last level leads back to 0. The choice must be made before the scene loads, because the
    // new one asks cLevel() what to play.
    GameManager::setLevel(level + 1 < totalLevel ? level + 1 : 0);
    Sences::LoadScene(MAIN);
}

}  // namespace Tovani::Game::Brain::OTD
