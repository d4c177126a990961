#include "games/brain/otd/play.h"

#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "games/brain/otd/night.h"
#include "games/brain/otd/progress.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::OTD {

using namespace engine;

namespace {

constexpr float middle = -110;  // of the leaf, from the screen's
constexpr int clockStart = 90;

/// The hint panel's wait for the next free hint, as it runs.
class WaitText : public Behaviour {
public:
    explicit WaitText(std::function<std::string()> text) : text(std::move(text)) {}
    void update() override { object().find<Label>()->text = text(); }

private:
    std::function<std::string()> text;
};

}  // namespace

void Play::awake() {
    game = object().find<LevelGame>();
    game->replay = [] { LevelGame::go(MAIN); };
    game->list = [] { LevelGame::go(MENU); };
    game->home = [] { LevelGame::go(HOME); };
    object().child("Night").stretched().add<Night>(game->palette);

    hud = &look::Hud::onto(object(), game->palette, "fruit-avocado", [this] { game->pause(); });
    hud->scoreText = [] { return concat(texts().getString("level"), " ", Progress::cLevel() + 1); };
    hud->bestText = [this] { return concat(timeCount, " 秒"); };
    hud->bestIcon = "ui/stopwatch";

    board = &object().child("chessboard").at(0, middle).add<Stroke>(game->palette);
    board->onWin = [this] { gameWin(); };
    board->onFailed = [this] { btnRetry->look.kind = look::Kind::Go; };

    const float below = middle - 690;
    btnTip = &object().child("btnTip").sized(470, 106).at(-247, below).add<look::Button>(look::ButtonLook{.icon = "light-bulb"});
    btnTip->onTapped = [this] { askForTip(); };
    btnRetry = &object().child("btnRetry").sized(470, 106).at(247, below).add<look::Button>(look::ButtonLook{.text = "重来", .icon = "ui/replay"});
    btnRetry->onTapped = [this] {
        if (!board->data().isWin()) startLevel();
    };
    freeHint = &object().child("FreeHint").add<FreeHint>(*game);
    freeHint->onGranted = [this] { refreshView(); };
    if (Progress::cLevel() == 0)
        object().child("lb_ins").at(0, below + 94).add<Label>(texts().getString("lb_ins"), look::body(42, game->palette.text()));
    startLevel();
    refreshView();
}

void Play::start() {
    every(1, 1, [this] {
        if (!board->data().isWin() && timeCount > 0) --timeCount;
        hud->progress = static_cast<float>(timeCount) / clockStart;
    });
}

void Play::startLevel() {
    const auto lines = levelLines("datas/datas");
    const auto index = static_cast<std::size_t>(Progress::cLevel());
    const auto level = index < lines.size() ? Level::read(lines[index]) : std::nullopt;
    if (!level) return LevelGame::go(MENU);
    board->teaching = index == 0;
    board->init(*level);
    btnTip->setUsable(true);
    btnRetry->look.kind = look::Kind::Plain;
    game->record.startRun();
}

void Play::refreshView() { btnTip->look.text = concat("提示 ", game->hints()); }

void Play::askForTip() {
    if (tipPanel) return;
    board->locked = true;
    auto close = [this] {
        board->locked = false;
        if (tipPanel) tipPanel->close();
        tipPanel = nullptr;
    };
    look::Panel& panel = look::Panel::onto(object(), game->palette);
    tipPanel = panel;
    panel.medal("light-bulb").title(texts().getString("askTip"));
    if (game->hints() > 0) {
        panel.text(concat("还有 ", game->hints(), " 个提示"), look::body(look::bodySize, look::ink2));
        panel.go("ui/eye", texts().getString("btnyes"), [this, close] {
            close();
            showTip();
        });
    } else {
        panel.space(56, 16).with<Label>("", look::body(look::bodySize, look::ink2)).add<WaitText>([this] { return tipNote(); });
        panel.go("ui/cart", "提示商店", [this, close] {
            close();
            game->openShop([this] { refreshView(); });
        });
    }
    panel.button({.text = texts().getString("btnno")}, close);
    panel.onBackKey(close).open();
}

std::string Play::tipNote() const {
    if (game->hints() > 0) return concat("还有 ", game->hints(), " 个提示");
    return concat(texts().getString("nextTip"), freeHint->secondsLeft(), " 秒");
}

void Play::showTip() {
    if (game->hints() < 1) return game->openShop([this] { refreshView(); });
    // The answer leads from its first drop on, and a retry would wipe it off.
    startLevel();
    board->teaching = false;
    board->showTip();
    game->user().add("hint", -1);
    game->record.save();
    freeHint->hintUsed();
    refreshView();
}

void Play::gameWin() {
    const int level = Progress::cLevel(), links = static_cast<int>(board->data().level().links.size());
    const int earned = stars(links, timeCount);
    btnTip->setUsable(false);
    Progress::win(level, timeCount, earned);
    game->user().level = level;
    game->record.rules.totalCompleted = [](const GameUser&) { return Progress::levelPassed(); };
    game->pass({.stars = earned,
                .level = concat("第 ", level + 1, " 关"),
                .facts = {{"stopwatch", "剩下", concat(timeCount, " 秒")}, {"trophy", "最佳", concat(Progress::score(level), " 秒")}},
                .next = [this] { next(); },
                .replay = game->replay,
                .list = game->list,
                .home = game->home},
               1.5f);
}

void Play::next() {
    const int level = Progress::cLevel();
    Progress::setLevel(level + 1 < totalLevel ? level + 1 : 0);
    LevelGame::go(MAIN);
}

}  // namespace Tovani::Game::Brain::OTD
