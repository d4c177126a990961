/*
 * Sets up a level's scene and carries it from start to win. The board reports through onLinked and
 * onWin: refreshView passes the joined pairs on to the peacock, the progress and the hint count,
 * and gameWin records the pass and offers the ways on. The user's difficulty and currentLevel
 * decide which level is played, so next changes currentLevel and goes to the scene anew.
 */
#include "games/brain/cf/play.h"

#include "engine/core/concat.h"
#include "games/brain/cf/progress.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

namespace {

constexpr float middle = -140;  // of the board, from the screen's

std::string className(int difficulty) {
    static constexpr const char* names[] = {"Beginner", "Medium", "Expert", "Master", "Grandmaster"};
    // A difficulty out of range gets the nearest name, so the index stays inside the table.
    return names[std::clamp(difficulty, 0, 4)];
}

}  // namespace

void Play::awake() {
    game = object().find<LevelGame>();
    game->replay = [] { LevelGame::go(MAIN); };
    game->list = [] { LevelGame::go(MENU); };
    game->home = [] { LevelGame::go(HOME); };

    hud = &look::Hud::onto(object(), game->palette, "fruit-melon", [this] { game->pause(); });
    hud->scoreText = [this] { return concat(game->user().number("currentLevel") + 1); };
    hud->bestIcon = {};
    hud->bestText = [this] { return className(game->user().number("difficulty")); };

    peacock = &object().child("Peacock").at(0, middle + LinkDot::side / 2).add<Peacock>(game->palette);
    board = &object().child("linkdot").at(0, middle).add<LinkDot>(game->palette);
    board->onLinked = [this] { refreshView(); };
    board->onWin = [this] { gameWin(); };

    const float below = middle - LinkDot::side / 2 - 164;
    btnTip = &object().child("btnTip").sized(470, 106).at(-247, below).add<look::Button>(look::ButtonLook{.icon = "light-bulb"});
    btnTip->onTapped = [this] { useHint(); };
    auto& retry = object().child("btnRetry").sized(470, 106).at(247, below).add<look::Button>(look::ButtonLook{.text = "重来", .icon = "ui/replay"});
    retry.onTapped = [this] {
        if (!board->data().isWin()) startLevel();
    };
    if (game->user().number("currentLevel") == 0)
        object().child("lb_ins").at(0, below + 100).add<Label>(texts().getString("lb_ins"), look::body(42, game->palette.text()));
    // Comes last, as startLevel needs the board and the hint button.
    startLevel();
}

void Play::startLevel() {
    const int difficulty = std::clamp(game->user().number("difficulty"), 0, 4);
    const auto lines = levelLines(concat("linkdots/", difficulty));
    // A negative number becomes a huge unsigned one, so the range check below catches it too and
    // the player returns to the menu.
    const auto index = static_cast<std::size_t>(game->user().number("currentLevel"));
    const auto level = index < lines.size() ? Level::read(lines[index]) : std::nullopt;
    if (!level) return LevelGame::go(MENU);
    board->teaching = difficulty == 0 && index == 0;
    board->init(*level);
    btnTip->setUsable(true);
    game->record.startRun();
}

void Play::refreshView() {
    const GameData& data = board->data();
    std::vector<bool> joined;
    for (int color = 1; color <= data.colors(); ++color) joined.push_back(data.linked(color));
    peacock->show(joined);
    // Level::read lets no level without colours through, so the divisor is at least 1.
    hud->progress = static_cast<float>(data.linkedCount()) / static_cast<float>(data.colors());
    btnTip->look.text = concat("提示 ", game->hints());
}

// With no hints left, a tap leads to the shop instead. Otherwise the hint is paid for and saved
// before the board shows it. With 5 colours the button goes off after the fourth tip if hints
// remain; at zero it stays on, so the shop can still be reached.
void Play::useHint() {
    if (board->data().isWin()) return;
    if (game->hints() < 1) return game->openShop([this] { refreshView(); });
    game->user().add("hints", -1);
    game->record.save();
    board->showTip();
    refreshView();
    // One colour at least is left to the player.
    if (game->hints() > 0 && board->data().tipUsed() > board->data().colors() - 2) btnTip->setUsable(false);
}

void Play::gameWin() {
    peacock->spread();
    btnTip->setUsable(false);
    // Has to run before pass, whose level text reads the user.level set here.
    notePassed(game->user());
    game->pass({.stars = 3,
                .level = concat("LEVEL:", game->user().level),
                .next = [this] { next(); },
                .replay = game->replay,
                .list = game->list,
                .home = game->home},
               1.1f);
}

void Play::next() {
    GameUser& user = game->user();
    if (user.level >= totalLevel[std::clamp(user.number("difficulty"), 0, 4)]) return LevelGame::go(MENU);
    // user.level holds the number of the level passed, which equals the index of the next: after
    // index 0 it is 1.
    user.set("currentLevel", user.level);
    LevelGame::go(MAIN);
}

}  // namespace Tovani::Game::Brain::CF
