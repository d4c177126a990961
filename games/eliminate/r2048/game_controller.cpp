/*
 * Runs a falling-brick game on a grid five wide and seven high. The clock and the swipe handlers
 * shift the current brick through moveTo, and a downward move that fails starts land, which waits
 * for the merges and then sends in the next brick or ends the run. Two flags gate all this:
 * steering needs isAnimating and isFalling both clear, while the clock stops only for isAnimating.
 */
#include "games/eliminate/r2048/game_controller.h"

#include <bit>

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "games/eliminate/r2048/grove.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/fruit/assignment_controller.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/hub/quit_controller.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::R2048 {

using namespace engine;

// Gives 2, 4, 8, 16 or 32, powers of two like the results of mergedNumber, so that bricks can
// match.
static int GetRandomNumber() { return 1 << dice().range(1, 5); }

int mergedNumber(int number, int groupSize) {
    // The largest power of two within the size. For 5 it is 4, and 10 < 12 keeps the factor 4; for
    // 6 it is also 4, but 12 < 12 fails, so the tie goes up to 8.
    const int below = static_cast<int>(std::bit_floor(static_cast<unsigned>(groupSize)));
    return number * (2 * groupSize < 3 * below ? below : 2 * below);
}

GameController::GameController()
    : BrickScene({.bricksCount = {5, 7},
                  .pitch = podPitch,
                  .moveDuration = 0.1f,
                  .progressKey = "UserProgress",
                  .merged = mergedNumber,
                  .look = drawPod,
                  .landing = "landing"}) {}

void GameController::awake() {
    BrickScene::awake();
    object().sized(0, -2 * crate.centre().y).stretched().at(crate.centre());  // the whole screen steers
    for (InputController* input : object().allBelow<InputController>()) {
        input->Left = [this] { MoveHorizontaly(-1); };
        input->Right = [this] { MoveHorizontaly(1); };
        input->Down = [this] { OnDown(); };
    }
    sloth = object().child("Sloth").at(-310, crate.h / 2 + 30).add<look::Friend>("sloth", 290);
    // nextBrickPoint is a place on the screen, while this object stands at the crate's centre, so
    // the centre is taken off for the child.
    nextBrick = object().child("Next").at(nextBrickPoint - crate.centre()).add<Brick>(GetRandomNumber(), drawPod);
    // In a cycle of six seconds the hand shows the sideways drag for 3.5 and the tap for the rest;
    // while the brick can't be steered it gets an empty gesture.
    addFirstRunHand(shell, object(), [this, began = look::Stamp::now()] {
        if (!steerable()) return look::Gesture{};
        return look::wrapped(began.since(), 6) < 3.5f ? look::Gesture::drag({{0, -60}, {-200, -60}, {200, -60}})
                                                      : look::Gesture::tap({0, -60});
    });
}

void GameController::startRun() {
    BrickScene::startRun();
    spawnNext();
}

void GameController::Revive() {
    for (int y = 0; y < field.height(); ++y) remove({spawnCell.x, y});
    BrickScene::Revive();
    // land leaves this set when the run ends, so without the reset the new brick would neither
    // sink nor steer.
    isAnimating = false;
    sloth->cheerUp();
    spawnNext();
}

std::vector<look::Panel::Choice> GameController::ways() {
    auto all = BrickScene::ways();
    if (const auto* fruit = FarmTreeUser::GetFruitData(shell.spec.dappid); fruit && fruit->locked)
        all.push_back({"ui/flag", "任务", [this] { AssignmentController::Show(shell.spec.dappid); }});
    all.push_back(QuitController::way());
    return all;
}

void GameController::spawnNext() {
    currentBrick = spawnCell;
    // The new brick takes the number shown in the preview, and the preview gets a fresh one in the
    // same step.
    look::pop(Spawn(spawnCell, std::exchange(nextBrick->number, GetRandomNumber())).object());
    look::pop(nextBrick->object());
}

void GameController::update() {
    if (isAnimating || !shell.playing()) return;
    timeSinceMoveDown += Time::delta;
    // A step lasts 0.8 seconds when sinking and 0.05 when falling.
    const float step = 1 / (isFalling ? fallSpeed : speed);
    if (timeSinceMoveDown < step) return;
    // Taking off one step instead of zeroing keeps the remainder, so the pace doesn't depend on
    // the frame rate as long as frames are shorter than a step.
    timeSinceMoveDown -= step;
    MoveDown();
}

bool GameController::moveTo(Index cell) {
    if (!field.contains(cell) || field[cell] > 0) return false;
    // The target is empty, so swapping also empties the old cell. Numbers and brick objects must
    // move together, as both are looked up by the same cell.
    std::swap(field[cell], field[currentBrick]);
    std::swap(bricks[cell], bricks[currentBrick]);
    currentBrick = cell;
    bricks[cell]->object().setPosition(GetBrickPosition(cell));
    return true;
}

void GameController::MoveHorizontaly(int dx) {
    if (steerable()) moveTo(currentBrick + Index{dx, 0});
}

void GameController::OnDown() {
    if (!steerable()) return;
    // The first step of a fall is taken at once, and the next is counted from here.
    timeSinceMoveDown = 0;
    isFalling = true;
    MoveDown();
}

void GameController::MoveDown() {
    // The floor and a brick beneath both make moveTo refuse, and either one means the brick has
    // landed.
    if (!moveTo(currentBrick + Index{0, -1})) run(land());
}

Routine GameController::land() {
    isAnimating = true;
    play("landing");
    look::squash(bricks[currentBrick]->object());
    bursts->dust(GetBrickPosition(currentBrick) - Vec2{0, podPitch.y / 2});
    co_await seconds(animationSeconds);
    // The entrance is judged only after the merges, since a brick that landed in it may still
    // merge and free it.
    co_await Merge(currentBrick, true);
    isAnimating = isFalling = false;
    if (field[spawnCell] == 0) {
        spawnNext();
    } else {
        // Set again so that nothing sinks or steers after the end of the run; Revive clears it.
        isAnimating = true;
        sloth->droop();
        look::refuse(bricks[spawnCell]->object());
        GameOver({.reason = "入口被堵住了", .delay = 0.8f});
    }
}

void GameController::onMerged(Index cell, int groupSize, int chain) {
    play("merge", chain);
    const Vec2 above = GetBrickPosition(cell) + Vec2{0, 110};
    // A chain's count takes precedence over the number made, so a second merge that makes 128
    // shouts the chain and not +128.
    if (chain > 1) look::shoutOut(object(), above, concat(chain, " 连"), shell.palette, 84);
    else if (field[cell] >= 32) look::shoutOut(object(), above, concat("+", field[cell]), shell.palette, 84);
    if (chain > 1 || groupSize > 2 || field[cell] >= 64) sloth->hop();
}

// Marks the entrance, which glows when the pile nears it, and where the brick would land.
void GameController::draw(Painter& p) {
    const auto boxOf = [this](Index cell) { return Rect::centred(GetBrickPosition(cell), podPitch).grown(-10); };
    const Index belowEntrance = spawnCell - Index{0, 2};
    if (field[belowEntrance] > 0 && field[belowEntrance - Index{0, 1}] > 0)
        p.roundBox(boxOf(spawnCell).grown(8), 44, look::berry.alpha(0.6f + 0.3f * look::sway(6)));
    if (isAnimating || field[currentBrick] == 0) return;
    // Follows the empty cells down from the brick, so the ghost stands where repeated steps of
    // MoveDown would end.
    Index rest = currentBrick;
    while (rest.y > 0 && field[rest - Index{0, 1}] == 0) --rest.y;
    const Rect ghost = boxOf(rest), beam{ghost.x, ghost.y, ghost.w, boxOf(currentBrick).centre().y - ghost.y};
    p.roundBox(beam, {0, 0, 48, 48}, Paint::vertical(beam, look::paper.alpha(0.2f), look::paper.alpha(0.06f)));
    p.dashedBox(ghost, 48, 6, 18, look::paper.alpha(0.7f));
}

}  // namespace Tovani::Game::Eliminate::R2048
