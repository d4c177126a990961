#include "games/eliminate/tbp/main_manager.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/tbp/hand.h"
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/side_panels.h"
#include "platform/account/scene_loading.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::concat;
using engine::Object;

namespace {

/// Acts as long as it is pressed.
class HeldButton : public look::IconButton {
public:
    HeldButton(const char* icon, std::function<void(bool)> held) : IconButton(icon), held(std::move(held)) {}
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
    if (gameMode() == GameMode::classic) {
        round.emplace(engine::dice(), getDifficulty());
    } else {
        const Level level = Level::read(currentLevel());
        setDifficulty(level.difficulty);
        round.emplace(engine::dice(), level);
    }
    keepRecord();
    buildBoard();
    buildButtons();
}

look::Readings MainManager::readings() const {
    if (gameMode() == GameMode::classic) return {};
    return {.best = concat("第 ", currentLevel(), " 关"), .bestIcon = ""};
}

std::string MainManager::homeScene() const {
    return gameMode() == GameMode::classic ? GameScene::homeScene() : "TetrominoSelectLevel";
}

void MainManager::buildBoard() {
    Object& field = shell.field();
    const float below = look::Hud::below(), buttons = 162 + belowButtons();
    const float top = below + (field.size().y - below - buttons - BoardView::size.y) / 2;

    Object& tray =
        look::place(field, 36 + BoardView::size.x / 2, top + BoardView::size.y / 2, BoardView::size, "Board");
    board = &tray.add<BoardView>(*round, shell.palette);
    bursts = &tray.add<look::Bursts>(shell.palette);
    tray.add<Hand>(*round, BoardView::side);
    buildSide(top);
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
        round->hold();
    };
    look::place(field, middle, top + 1184, {width, 320}).with<GoalPanel>(*round);
}

void MainManager::buildButtons() {
    Object& field = shell.field();
    const auto button = [&](float x, const char* icon, std::function<void(bool)> held) {
        look::place(field, x, field.size().y - belowButtons() - 74, {148, 148}, icon)
            .with<HeldButton>(icon, std::move(held));
    };
    const auto move = [this](int side) {
        return [this, side](bool down) { down ? round->startMove(side) : round->stopMove(side); };
    };
    button(122, "ui/left", move(-1));
    button(294, "ui/right", move(1));
    button(540, "ui/down", [this](bool down) { down ? round->startMoveFast() : round->stopMoveFast(); });
    button(786, "ui/arrow-down", [this](bool down) {
        if (down) round->moveFlash();
    });
    button(958, "ui/rotate", [this](bool down) {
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
    if (const char* sound = soundOf(event.kind)) engine::sounds().play(sound);
    switch (event.kind) {
        case Event::cleared: return showCleared(event);
        case Event::closed: return keepRecord();
        case Event::levelUp: return setDifficulty(round->difficulty);
        case Event::ended: return end();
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

void MainManager::end() {
    shell.resume();  // the last rows may go behind the pause panel
    keepRecord();
    if (!round->completed) {
        dinosaur->droop();
        board->object().shake(10, 0.3f);
    }
    if (round->gameMode == GameMode::classic) {
        const auto figures = [this](look::Panel& panel) {
            panel.chips({{"high-voltage", "速度", concat(round->difficulty)},
                         {"stopwatch", "TIME", clockText(round->passTime)},
                         {"brick", "行数", concat(round->line)},
                         {"trophy", "最多行数", concat(shell.user().number("best_line"))}});
        };
        shell.endRun({.reason = "方块堆到顶了", .more = figures});
    } else if (round->completed) {
        complete(currentLevel());
    } else {
        shell.endRun({.outcome = Outcome::lost,
                      .title = "Game Over",
                      .reason = round->remainTime() > 0 ? "方块堆到顶了" : "时间用完了",
                      .facts = {{"stopwatch", "REMAINING TIME", clockText(round->remainTime())},
                                {"brick", "行数", concat(round->line)},
                                {"star", "得分", concat(round->score)},
                                {"high-voltage", "速度", concat(round->difficulty)}}});
    }
}

void MainManager::complete(int level) {
    setNumStar(level, 3);
    const auto next = [level] {
        if (level < levelCount) setCurrentLevel(level + 1);
        Sences::LoadScene(level < levelCount ? "TetrominoLevelMain" : "TetrominoLevelHome");
    };
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("Completed  ", level, "  ·  ", round->score, " 分"),
                  .stars = 3,
                  .starTimes = {0.6f, 1.0f, 1.4f},
                  .facts = {{"stopwatch", "REMAINING TIME", clockText(round->remainTime())},
                            {"brick", "行数", concat(round->line)}},
                  .next = next,
                  .nextText = level < levelCount ? "下一关" : "完成",
                  .fruit = "tetrominoLevel",
                  .fruitValue = "best_level"});
}

}  // namespace Tovani::Game::Eliminate::TBP
