/*
 * Runs a play scene in which one figure is drawn against a clock. awake() wires the board, two
 * buttons and the free hint, and startRun() loads the current level, both at the start and on a
 * retry. The hint button opens a panel that either leads to showTip() or shows the wait and a way
 * to the shop. A win passes through gameWin(), which stores the progress before it reports the
 * result, and next() then reloads the scene. The hint count on the button isn't polled, so code
 * that changes it has to call refreshView().
 */
#include "games/brain/otd/play.h"

#include "engine/core/concat.h"
#include "games/brain/otd/night.h"
#include "games/brain/otd/progress.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Brain::OTD {

using namespace engine;

namespace {

constexpr float middle = -110;  // of the leaf, from the screen's
constexpr int clockStart = 90;

/// The hint panel's wait for the next free hint, as it runs.
class WaitText : public Behaviour {
public:
    explicit WaitText(std::function<std::string()> text) : text(std::move(text)) {}
    // Needs a Label on the same object, which is why the panel adds the label first and this
    // behaviour to it. The text is asked for anew in each update, so the seconds run while the
    // panel is open.
    void update() override { object().find<Label>()->text = text(); }

private:
    std::function<std::string()> text;
};

}  // namespace

void Play::awake() {
    // Precedes the first use of cLevel() below, so that the level is chosen with the player's
    // record taken into account.
    Progress::restore(shell.user().total_completed);
    object().stretched();
    object().child("Night").stretched().add<Night>(shell.palette);

    board = &object().child("chessboard").at(0, middle).add<Stroke>(shell.palette);
    board->onWin = [this] { gameWin(); };
    board->onFailed = [this] { btnRetry->look.kind = look::Kind::Go; };

    const float below = middle - 690;
    btnTip = &object()
                  .child("btnTip")
                  .sized(470, 106)
                  .at(-247, below)
                  .add<look::Button>(look::ButtonLook{.icon = "light-bulb"});
    btnTip->onTapped = [this] { askForTip(); };
    btnRetry = &object()
                    .child("btnRetry")
                    .sized(470, 106)
                    .at(247, below)
                    .add<look::Button>(look::ButtonLook{.text = "重来", .icon = "ui/replay"});
    btnRetry->onTapped = [this] {
        // Ignored once the figure is done, as a restart would clear it before the result appears.
        if (!board->data().isWin()) startRun();
    };
    freeHint = &object().child("FreeHint").add<FreeHint>(shell);
    // The button is refreshed in any case. An open panel was built for the old count, so it is
    // closed and opened again; without the closing, askForTip() would return at its first line.
    freeHint->onGranted = [this] {
        refreshView();
        if (!tipPanel) return;
        closeTip();
        askForTip();
    };
    if (Progress::cLevel() == 0)
        object()
            .child("lb_ins")
            .at(0, below + 94)
            .add<Label>(texts().getString("lb_ins"), look::body(42, shell.palette.text()));
    refreshView();
}

void Play::start() {
    every(1, 1, [this] {
        // Stops at 0 without ending the run, so a slow player can still finish.
        if (shell.playing() && timeCount > 0) --timeCount;
    });
}

look::Readings Play::readings() const {
    return {.score = concat(texts().getString("level"), " ", Progress::cLevel() + 1),
            .best = concat(timeCount, " 秒"),
            .bestIcon = "ui/stopwatch",
            .progress = static_cast<float>(timeCount) / clockStart};
}

std::vector<look::Panel::Choice> Play::ways() {
    return {{"ui/grid", "关卡", [this] { shell.leave(MENU); }}};
}

void Play::startRun() {
    const auto lines = levelLines("datas/datas");
    const auto index = static_cast<std::size_t>(Progress::cLevel());
    // An index past the end of the file and a line that can't be read end alike, with no level and
    // a return to the menu.
    const auto level = index < lines.size() ? Level::read(lines[index]) : std::nullopt;
    if (!level) {
        Sences::LoadScene(MENU);
        return;
    }
    // Only the first level teaches. The clock isn't reset here, so a retry continues with the
    // remaining seconds.
    board->teaching = index == 0;
    board->init(*level);
    btnTip->setUsable(true);
    btnRetry->look.kind = look::Kind::Plain;
}

void Play::refreshView() { btnTip->look.text = concat("提示 ", HintShop::owned(shell)); }

void Play::askForTip() {
    if (tipPanel) return;
    board->letGo();
    // Stays set until closeTip() runs, so every button of the panel and the back key go through
    // it.
    board->locked = true;
    look::Panel& panel = look::Panel::onto(shell.canvas(), shell.palette);
    tipPanel = panel;
    panel.medal("light-bulb").title(texts().getString("askTip"));
    if (HintShop::owned(shell) > 0) {
        panel.text(concat("还有 ", HintShop::owned(shell), " 个提示"), look::body(look::bodySize, look::ink2));
        panel.go("ui/eye", texts().getString("btnyes"), [this] {
            closeTip();
            showTip();
        });
    } else {
        panel.space(56, 16).with<Label>("", look::body(look::bodySize, look::ink2)).add<WaitText>([this] {
            return concat(texts().getString("nextTip"), freeHint->secondsLeft(), " 秒");
        });
        panel.go("ui/cart", "提示商店", [this] {
            closeTip();
            // The callback is needed because a purchase changes the count without passing through
            // this class.
            HintShop::open(shell, [this] { refreshView(); });
        });
    }
    panel.button({.text = texts().getString("btnno")}, [this] { closeTip(); });
    panel.onBackKey([this] { closeTip(); }).open();
}

void Play::closeTip() {
    board->locked = false;
    if (tipPanel) tipPanel->close();
    tipPanel = nullptr;
}

void Play::showTip() {
    // The count is checked again here, and with none left the shop opens instead of the answer.
    if (HintShop::owned(shell) < 1) return HintShop::open(shell, [this] { refreshView(); });
    // The answer leads from its first drop on, and a retry would wipe it off.
    startRun();
    // Follows startRun(), which would switch the teaching back on in the first level. Only after
    // the answer is on the board is the hint taken off the count and saved.
    board->teaching = false;
    board->showTip();
    shell.user().add("hint", -1);
    shell.save();
    freeHint->hintUsed();
    refreshView();
}

void Play::gameWin() {
    const int level = Progress::cLevel(), links = static_cast<int>(board->data().level().links.size());
    const int earned = stars(links, timeCount);
    btnTip->setUsable(false);
    // Done before win(), so that stars given for restored levels are in place when win() compares
    // them with those just earned.
    Progress::restore(shell.user().total_completed);  // an answer may have come meanwhile
    Progress::win(level, timeCount, earned);
    shell.user().level = level;
    // From here on the record asks for the stored count whenever it calls this, rather than
    // holding a number fixed at this moment.
    shell.record().rules.totalCompleted = [](const GameUser&) { return Progress::levelPassed(); };
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("第 ", level + 1, " 关"),
                  .stars = earned,
                  .facts = {{"stopwatch", "剩下", concat(timeCount, " 秒")},
                            {"trophy", "最佳", concat(Progress::score(level), " 秒")}},
                  .next = [this] { next(); },
                  .nextText = level + 1 < totalLevel ? "下一关" : "从头再来",
                  .delay = 1.5f});
}

void Play::next() {
    const int level = Progress::cLevel();
    // Past the last level the game begins again at 0. The choice has to be stored before loading,
    // since the new scene reads it through cLevel().
    Progress::setLevel(level + 1 < totalLevel ? level + 1 : 0);
    Sences::LoadScene(MAIN);
}

}  // namespace Tovani::Game::Brain::OTD
