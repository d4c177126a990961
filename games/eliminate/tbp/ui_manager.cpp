/*
 * Builds the board scene for a run and turns the run's events into pictures, sounds and records.
 * startRun creates the run first, because the board and the panels are built from it. From then on
 * update advances it by the frame's time and hands its events to show, which animates the board,
 * moves the lessons on, plays a sound and branches by kind. Buttons and the hold panel call
 * straight into the run, while readings takes the score that keepRecord last stored.
 */
#include "games/eliminate/tbp/ui_manager.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/tbp/crane.h"
#include "games/eliminate/tbp/hand.h"
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/side_panels.h"
#include "games/eliminate/tbp/site.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/given_hint.h"
#include "platform/kit/period_action.h"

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
        look::whiteKey(p, face, 44, 13, depth());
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
    // A cancelled touch has to end the action too, or a held move would go on with no finger on
    // the key.
    void onCancel(const engine::Touch& touch) override {
        IconButton::onCancel(touch);
        held(false);
    }

private:
    std::function<void(bool)> held;
};

// lesson indexes both this list and the gestures in teach, so the two must keep the same order.
constexpr struct {
    Event::Kind learnt;
    const char* words;
} lessons[]{{Event::moved, "左右拖动，移动"}, {Event::rotated, "点一下，旋转"}, {Event::dropped, "向下一甩，落底"}};

const Guide gesturesGuide{"BrickGestures"};

// A kind without a sound gives nullptr, which show skips. Cleared rows are among these, since
// showCleared picks a sound by their number.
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
        case Event::ended: return "fail";
        default: return nullptr;
    }
}

}  // namespace

void UIManager::startRun() {
    if (isClassicMode()) {
        manager.emplace(engine::dice(), getDifficulty());
    } else {
        const Level level = Level::readLevelData(currentLevel());
        setDifficulty(level.difficulty);
        manager.emplace(engine::dice(), level);
        // At least 1, so that readings can divide by it even if the board has no static cells.
        blockSize = std::max(1, manager->board.count(Board::staticBrick));
    }
    keepRecord();
    buildBoard();
    buildButtons();
    endGamePanel.emplace(shell, *manager, [this] { dinosaur->cheerUp(); });
}

// Classic runs give empty readings. In a level, progress is the share of the starting static cells
// that are gone: with 40 at the start and 10 left it is 1 - 10/40 = 0.75. Without a run it is 0.
look::Readings UIManager::readings() const {
    if (isClassicMode()) return {};
    return {.score = concat(shell.user().score),
            .best = concat("第 ", currentLevel(), " 关"),
            .bestIcon = "",
            .progress = manager ? 1 - float(manager->board.count(Board::staticBrick)) / float(blockSize) : 0};
}

std::string UIManager::homeScene() const { return isClassicMode() ? GameScene::homeScene() : "TetrominoSelectLevel"; }

// The order matters: Crane takes *dinosaur, which buildSide sets, and teach needs board.
void UIManager::buildBoard() {
    const Yard fit;
    Object& yard = fit.place(shell.field().child("Yard").sized(1080, Yard::height), Yard::height / 2);
    Object& tray =
        look::place(yard, 36 + BoardView::size.x / 2, Yard::above + BoardView::size.y / 2, BoardView::size, "Board");
    board = &tray.add<BoardView>(*manager, shell.palette);
    bursts = &tray.add<look::Bursts>(shell.palette);
    tray.add<Hand>(*manager, BoardView::BRICK_SIZE * fit.scale);
    buildSide(yard);
    tray.child("Crane").add<Crane>(*manager, *board, *dinosaur, shell.palette);
    teach();
}

// The gestures one after the other, each until the player has done its move. Later, now and then, a word on the hold.
void UIManager::teach() {
    // A player who has finished the guide starts at 3, past the last lesson, where gestures below
    // holds an empty one.
    if (gesturesGuide.isDone()) lesson = std::ssize(lessons);
    Object& tray = board->object();
    addFirstRunHand(shell, tray, [this] {
        using look::Gesture;
        const Gesture gestures[]{
            Gesture::drag({{-170, 0}, {170, 0}}), Gesture::tap({0, 0}), Gesture::swipe({0, 60}, {0, -280}), {}};
        return gestures[lesson];
    });
    // One plate serves the lessons and the hold reminder. While learning is true, lesson is below
    // 3 and lessons[lesson] is in range; otherwise the plate stays away once reminded.since()
    // passes 4.
    tray.child("Lesson").add<look::Drawing>([this](engine::Painter& p, engine::Rect) {
        const bool learning = lesson < std::ssize(lessons) && isFirstRun(shell);
        if (!learning && reminded.since() > 4) return;
        p.roundBox(engine::Rect::centred({0, 150}, {learning ? 420.f : 560.f, 88}), 44, shell.palette.main);
        p.text(learning ? lessons[lesson].words : "点暂存，把方块留到以后", {0, 150},
               look::body(look::bodySize, look::white));
    });
    PeriodAction{.actionName = "BrickHoldReminder",
                 .periodInSeconds = 7 * 24 * 3600,
                 .startInSeconds = 120,
                 .onActionReached = [this] { reminded.mark(); }}
        .updateAction();
}

void UIManager::buildSide(Object& yard) {
    // The column's middle is 1080 - 36 - 150 = 894. Panels are placed by their middles too: the
    // next panel covers 418 ± 228, so 190 to 646 from top, and the hold panel begins at 670.
    constexpr float width = 300, middle = 1080 - 36 - width / 2, top = Yard::above;
    dinosaur = &yard.child("Friend").anchored({0, 1}).at(middle + 4, -top - 194).add<look::Friend>("builder", 300);
    look::place(yard, middle, top + 418, {width, 456}).with<NextPanel>(*manager);
    look::place(yard, middle, top + 828, {width, 316}, "Hold").add<HoldPanel>(*manager).onTapped = [this] {
        manager->onHoldClick();
    };
    look::place(yard, middle, top + 1184, {width, 320}).with<GoalPanel>(*manager);
}

void UIManager::buildButtons() {
    Object& field = shell.field();
    const auto button = [&](float x, const char* icon, const char* word, std::function<void(bool)> held) {
        look::place(field, x, field.size().y - belowButtons() - 74, {148, 148}, icon)
            .with<HeldButton>(icon, word, std::move(held));
    };
    button(122, "ui/left", "左移", [this](bool down) { down ? manager->startMoveLeft() : manager->stopMoveLeft(); });
    button(294, "ui/right", "右移", [this](bool down) { down ? manager->startMoveRight() : manager->stopMoveRight(); });
    button(540, "ui/down", "加速", [this](bool down) { down ? manager->startMoveFast() : manager->stopMoveFast(); });
    // Dropping and turning happen once for a press, so these two buttons ignore the release.
    button(786, "ui/arrow-down", "落底", [this](bool down) {
        if (down) manager->moveFlash();
    });
    button(958, "ui/rotate", "旋转", [this](bool down) {
        if (down) manager->rotate();
    });
}

void UIManager::update() {
    if (!manager) return;
    manager->advance(engine::Time::delta);
    // Taken after the step, so that what happened in it shows in the same frame.
    for (const Event& event : manager->takeEvents()) show(event);
}

void UIManager::show(const Event& event) {
    board->show(event, *bursts);
    // Just the move being taught counts: a turn during the first lesson changes nothing. The drop,
    // as the third, brings lesson to 3 and completes the guide; after that the first test keeps
    // lessons[lesson] from being read out of range.
    if (lesson < std::ssize(lessons) && event.kind == lessons[lesson].learnt && ++lesson == std::ssize(lessons))
        gesturesGuide.done();
    if (const char* sound = soundOf(event.kind)) engine::sounds().play(sound);
    switch (event.kind) {
        case Event::cleared: return showCleared(event);
        case Event::closed: return keepRecord();
        case Event::levelUp: return setDifficulty(manager->difficulty);
        case Event::ended: return onShowGameover();
        default: return;
    }
}

// Needs at least one row, as it reads the last one and words[rows - 1]. More than four would count
// as four.
void UIManager::showCleared(const Event& event) {
    constexpr const char* words[] = {"+1", "+3", "+5", "太棒了 +8"};
    const int rows = std::min(int(event.rows.size()), 4);
    engine::sounds().play(rows < 4 ? "merge" : "perfect", {.variant = rows});
    look::shoutOut(board->object(), {0, board->centreOf(0, float(event.rows.back()) + 1.5f).y, 0}, words[rows - 1],
                   shell.palette, rows < 4 ? 96 : 108);
    dinosaur->hop();
}

void UIManager::keepRecord() {
    GameUser& user = shell.user();
    user.score = manager->score;
    // Stays true once best_level has reached levelCount, so replaying an early level does not take
    // it back. Otherwise this run must have completed the last level.
    user.completed = user.best_level >= levelCount || (manager->completed && currentLevel() >= levelCount);
    user.set("line", manager->line);
    user.set("goal", manager->goal);
    user.set("level_goal", manager->levelGoal);
    user.set("pass_time", manager->passTime);
    user.set("total_time", manager->totalTime);
    user.set("remain_time", manager->remainTime());
}

void UIManager::onShowGameover() {
    shell.resume();  // the last rows may go behind the pause panel
    keepRecord();
    if (!manager->completed) {
        dinosaur->droop();
        board->object().shake(10, 0.3f);
    }
    endGamePanel->updateInfo();
}

}  // namespace Tovani::Game::Eliminate::TBP
