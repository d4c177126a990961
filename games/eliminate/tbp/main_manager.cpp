#include "games/eliminate/tbp/main_manager.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/tbp/crane.h"
#include "games/eliminate/tbp/hand.h"
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/side_panels.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/revive.h"
#include "platform/gameframework/timed_offer.h"
#include "platform/kit/dialogs.h"
#include "platform/kit/stored.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::concat;
using engine::Object;

namespace {

/// Acts as long as it is pressed.
class HeldButton : public look::IconButton {
public:
    HeldButton(const char* icon, const char* word, std::function<void(bool)> held)
        : IconButton(icon, word), held(std::move(held)) {}
    void draw(engine::Painter& p) override {
        const engine::Rect face = object().rect();
        look::pressable(p, face, 44, look::white, engine::rgb(0xFFFDF8), look::sand, 13, depth());
        const engine::Vec2 middle = face.centre() - engine::Vec2{0, 11 * depth()};
        p.picture(icon, middle + engine::Vec2{0, 24}, 68, look::ink);
        p.text(caption, middle - engine::Vec2{0, 38}, look::body(look::noteSize, look::ink2));
    }
    void onPress(const engine::Touch& touch) override {
        IconButton::onPress(touch);
        held(true);
    }
    void onRelease(const engine::Touch& touch) override {
        IconButton::onRelease(touch);
        held(false);
    }
    void onCancel(const engine::Touch& touch) override {
        IconButton::onCancel(touch);
        held(false);
    }

private:
    std::function<void(bool)> held;
};

constexpr struct {
    Event::Kind learnt;
    const char* words;
} lessons[]{{Event::moved, "左右拖动，移动"}, {Event::rotated, "点一下，旋转"}, {Event::dropped, "向下一甩，落底"}};

const Guide gesturesGuide{"BrickGestures"};

constexpr int CONTINUE_COST = 2, continueSeconds = 30, continueWait = 7;

float belowButtons() { return std::max(50.f, engine::stage().bottomInset + 16); }

const char* soundOf(Event::Kind kind) {
    switch (kind) {
        case Event::moved: return "tap";
        case Event::rotated: return "pop";
        case Event::dropped: return "whoosh";
        case Event::struck: return "drop";
        case Event::held: return "slide";
        case Event::cantHold: return "hit";
        case Event::stopped: return "land";
        case Event::levelUp: return "success";
        case Event::warningTime: return "count";
        case Event::ended: return "gameover";
        default: return nullptr;
    }
}

}  // namespace

void MainManager::startRun() {
    if (gameMode() == GameMode::CLASSIC_MODE) {
        round.emplace(engine::dice(), getDifficulty());
    } else {
        const Level level = Level::readLevelData(currentLevel());
        setDifficulty(level.difficulty);
        round.emplace(engine::dice(), level);
    }
    keepRecord();
    buildBoard();
    buildButtons();
}

look::Readings MainManager::readings() const {
    if (gameMode() == GameMode::CLASSIC_MODE) return {};
    return {.score = concat(shell.user().score), .best = concat("第 ", currentLevel(), " 关"), .bestIcon = ""};
}

std::string MainManager::homeScene() const {
    return gameMode() == GameMode::CLASSIC_MODE ? GameScene::homeScene() : "TetrominoSelectLevel";
}

void MainManager::buildBoard() {
    Object& field = shell.field();
    const float below = look::Hud::below(), buttons = 162 + belowButtons();
    const float top = below + (field.size().y - below - buttons - BoardView::size.y) / 2;

    Object& tray =
        look::place(field, 36 + BoardView::size.x / 2, top + BoardView::size.y / 2, BoardView::size, "Board");
    board = &tray.add<BoardView>(*round, shell.palette);
    bursts = &tray.add<look::Bursts>(shell.palette);
    tray.add<Hand>(*round, BoardView::BRICK_SIZE);
    buildSide(top);
    tray.child("Crane").add<Crane>(*round, *board, *dinosaur, shell.palette);
    teach();
}

// The gestures one after the other, each until the player has done its move.
void MainManager::teach() {
    if (gesturesGuide.isDone()) lesson = std::ssize(lessons);
    Object& tray = board->object();
    addFirstRunHand(shell, tray, [this] {
        using look::Gesture;
        const Gesture gestures[]{
            Gesture::drag({{-170, 0}, {170, 0}}), Gesture::tap({0, 0}), Gesture::swipe({0, 60}, {0, -280}), {}};
        return gestures[lesson];
    });
    tray.child("Lesson").add<look::Drawing>([this](engine::Painter& p, engine::Rect) {
        if (lesson == std::ssize(lessons) || !isFirstRun(shell)) return;
        p.roundBox(engine::Rect::centred({0, 150}, {420, 88}), 44, shell.palette.deep.alpha(0.8f));
        p.text(lessons[lesson].words, {0, 150}, look::body(look::bodySize, look::white));
    });
}

void MainManager::buildSide(float top) {
    constexpr float width = 300, middle = 1080 - 36 - width / 2;
    Object& field = shell.field();
    dinosaur = &field.child("Friend")
                    .anchored({0, 1})
                    .at(middle - 10, -top - 190)
                    .add<look::Friend>(shell.spec.friendIcon, 230);
    look::place(field, middle, top + 418, {width, 456}).with<NextPanel>(*round);
    look::place(field, middle, top + 828, {width, 316}, "Hold").add<HoldPanel>(*round).onTapped = [this] {
        round->onHoldClick();
    };
    look::place(field, middle, top + 1184, {width, 320}).with<GoalPanel>(*round);
}

void MainManager::buildButtons() {
    Object& field = shell.field();
    const auto button = [&](float x, const char* icon, const char* word, std::function<void(bool)> held) {
        look::place(field, x, field.size().y - belowButtons() - 74, {148, 148}, icon)
            .with<HeldButton>(icon, word, std::move(held));
    };
    const auto move = [this](int side) {
        return [this, side](bool down) { down ? round->startMove(side) : round->stopMove(side); };
    };
    button(122, "ui/left", "左移", move(-1));
    button(294, "ui/right", "右移", move(1));
    button(540, "ui/down", "加速", [this](bool down) { down ? round->startMoveFast() : round->stopMoveFast(); });
    button(786, "ui/arrow-down", "落底", [this](bool down) {
        if (down) round->moveFlash();
    });
    button(958, "ui/rotate", "旋转", [this](bool down) {
        if (down) round->rotate();
    });
}

void MainManager::update() {
    if (!round) return;
    round->advance(engine::Time::delta);
    for (const Event& event : round->takeEvents()) show(event);
}

void MainManager::show(const Event& event) {
    board->show(event, *bursts);
    if (lesson < std::ssize(lessons) && event.kind == lessons[lesson].learnt && ++lesson == std::ssize(lessons))
        gesturesGuide.done();
    if (const char* sound = soundOf(event.kind)) engine::sounds().play(sound);
    switch (event.kind) {
        case Event::cleared: return showCleared(event);
        case Event::closed: return keepRecord();
        case Event::levelUp: return setDifficulty(round->difficulty);
        case Event::ended: return showEndGame();
        default: return;
    }
}

void MainManager::showCleared(const Event& event) {
    constexpr const char* words[] = {"+1", "+3", "+5", "太棒了 +8"};
    const int rows = std::min(int(event.rows.size()), 4);
    engine::sounds().play(rows < 4 ? "merge" : "perfect", {.variant = rows});
    look::shoutOut(board->object(), {0, board->centreOf(0, float(event.rows.back()) + 1.5f).y, 0}, words[rows - 1],
                   shell.palette, rows < 4 ? 96 : 108);
    dinosaur->hop();
}

void MainManager::keepRecord() {
    GameUser& user = shell.user();
    user.score = round->score;
    user.completed = round->completed;
    user.set("line", round->line);
    user.set("goal", round->goal);
    user.set("level_goal", round->levelGoal);
    user.set("pass_time", round->passTime);
    user.set("total_time", round->totalTime);
    user.set("remain_time", round->remainTime());
}

// The end

void MainManager::showEndGame() {
    shell.resume();  // the last rows may go behind the pause panel
    keepRecord();
    if (!round->completed) {
        dinosaur->droop();
        board->object().shake(10, 0.3f);
    }
    if (round->gameMode == GameMode::CLASSIC_MODE) {
        const auto figures = [this](look::Panel& panel) {
            panel.chips({{"high-voltage", "速度", concat(round->difficulty)},
                         {"stopwatch", "TIME", clockText(round->passTime)},
                         {"brick", "行数", concat(round->line)},
                         {"trophy", "最多行数", concat(shell.user().number("best_line"))}});
        };
        shell.endRun({.title = "Game Over", .reason = "方块堆到顶了", .more = figures});
    } else if (round->completed) {
        complete(currentLevel());
    } else {
        shell.endRun({.outcome = Outcome::lost,
                      .title = "Game Over",
                      .reason = round->remainTime() > 0 ? "方块堆到顶了" : "时间用完了",
                      .facts = {{"stopwatch", "REMAINING TIME", clockText(round->remainTime())},
                                {"brick", "行数", concat(round->line)},
                                {"star", "得分", concat(round->score)},
                                {"high-voltage", "速度", concat(round->difficulty)}},
                      .more = [this](look::Panel& result) { offerContinue(result); }});
    }
}

// More time costs gems, and a star.
void MainManager::offerContinue(look::Panel& result) {
    if (round->remainTime() > 0 || round->stars() == 1) return;
    const auto goOn = [this] {
        buyItem().setValue(1);
        round->continueRun(continueSeconds);
        dinosaur->cheerUp();
    };
    auto yes = reviveButton(shell, {.trade = {std::string(shell.spec.dappid), CONTINUE_COST, GemExchangeType::buyProps},
                                    .tooPoor = "幸运宝石余额不足！",
                                    .revived = goOn});
    yes.text = "YES";
    result.text(concat("用 ", CONTINUE_COST, " 颗宝石再玩 ", continueSeconds, " 秒？"));
    addTimedOffer(result, yes, continueWait);
}

void MainManager::complete(int level) {
    setNumStar(level, round->stars());
    const auto next = [level] {
        if (level < levelCount) setCurrentLevel(level + 1);
        Sences::LoadScene(level < levelCount ? "TetrominoLevelMain" : "TetrominoLevelHome");
    };
    auto& dialogs = shell.canvas().add<DialogController>(shell.palette);
    const auto replay = [this, &dialogs] {
        dialogs.showYesNoDialog("", "Do you want to replay the game ?", [this] { shell.replay(); });
    };
    shell.endRun({.outcome = Outcome::passed,
                  .title = "Completed",
                  .figure = concat("第 ", level, " 关  ·  ", round->score, " 分"),
                  .stars = round->stars(),
                  .starTimes = {0.6f, 1.0f, 1.4f},
                  .facts = {{"stopwatch", "REMAINING TIME", clockText(round->remainTime())},
                            {"brick", "行数", concat(round->line)}},
                  .next = next,
                  .nextText = level < levelCount ? "下一关" : "完成",
                  .replay = replay,
                  .fruit = "tetrominoLevel",
                  .fruitValue = "best_level"});
}

}  // namespace Tovani::Game::Eliminate::TBP
