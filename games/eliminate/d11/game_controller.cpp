/*
 * Runs a 5 by 5 merging board that is filled up again after a tap. A tap on a resting board starts
 * pull, which merges through BrickScene and then lets SpawnNewBricks fill the gaps, save the field
 * and test for the end. isAnimating is the lock between them: it keeps out taps while bricks move
 * and stays set once no group is left. The saved field is dropped when no move remains or the run
 * is left for a replay.
 */
#include "games/eliminate/d11/game_controller.h"

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/ui/hit.h"
#include "games/eliminate/d11/garden.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/hub/quit_controller.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game::Eliminate::D11 {

using namespace engine;

// merged ignores its second argument, so the size of a group does not matter: three 2s become one
// 3.
Rud11_GameController::Rud11_GameController()
    : BrickScene({.bricksCount = {5, 5},
                  .pitch = {turnipSide, turnipSide},
                  .moveDuration = 0.06f,
                  .progressKey = "Rud11_UserProgress",
                  .merged = [](int number, int) { return number + 1; },
                  .look = drawTurnip}) {}

void Rud11_GameController::awake() {
    BrickScene::awake();
    object().sized(patch.size()).at(patch.centre());
    rabbit = object().child("Rabbit").at(-330, patch.h / 2 + 14).add<look::Friend>("rabbit-face", 250);
    addFirstRunHand(shell, object(), [this] {
        if (isAnimating) return look::Gesture{};
        const auto size = [this](Index cell) { return field.groupOf(cell).size(); };
        // Points at a cell of the largest group; on a tie ranges::max keeps the first one.
        return look::Gesture::tap(GetBrickPosition(std::ranges::max(field.cells(), {}, size)));
    });
}

void Rud11_GameController::startRun() {
    BrickScene::startRun();
    if (debugMode()) LoadGame();
    run(SpawnNewBricks());
}

void Rud11_GameController::onRunLeft(Leaving why) {
    if (why == Leaving::forReplay) forgetField();
}

std::vector<look::Panel::Choice> Rud11_GameController::ways() {
    return {BrickScene::ways().front(), QuitController::way()};
}

// The upper bound is exclusive: a highest of 3 draws 1 or 2, a highest of 4 draws 1 to 3, and 11
// is clamped to 6 and draws 1 to 5.
int Rud11_GameController::GetRandomNumber() const { return dice().range(1, std::clamp(field.highest(), 3, 6)); }

void Rud11_GameController::onClick(const Touch& touch) {
    // Half the patch moves the origin from its centre to its lower left corner: a touch at (0, 0)
    // becomes (2.5, 2.5), which is cell {2, 2}.
    const Vec2 at = (toLocal(object(), touch.position) + patch.size() / 2) / turnipSide;
    const Index cell{static_cast<int>(at.x), static_cast<int>(at.y)};
    if (!isAnimating && shell.playing() && field.contains(cell)) run(pull(cell));
}

Routine Rud11_GameController::pull(Index cell) {
    isAnimating = true;
    if (field.groupOf(cell).size() == 1) look::squash(bricks[cell]->object());
    co_await Merge(cell, false);
    co_await SpawnNewBricks();
}

Routine Rud11_GameController::SpawnNewBricks() {
    isAnimating = true;
    std::optional<int> lowest;
    for (Index cell : field.cells()) {
        if (field[cell] > 0) continue;
        if (!lowest) lowest = cell.y;
        Brick& brick = Spawn(cell, GetRandomNumber());
        // The first gap met sets the shift for all new bricks. With it at y 3 of 5, the brick for
        // y 3 starts at y 5 and the one for y 4 at y 6, so they fall in as a column.
        brick.object().setPosition(GetBrickPosition(cell + Index{0, field.height() - *lowest}));
        fall(brick, cell);
    }
    // Saved before the wait, so that leaving while bricks still fall keeps a full field.
    SaveGame();
    if (lowest) {
        co_await seconds(setup.moveDuration + animationSeconds);
        rested.mark();
    }
    // Must come before CheckGameOver, which sets the lock again for good when the field has no
    // group.
    isAnimating = false;
    CheckGameOver();
}

void Rud11_GameController::SaveGame() {
    progress.field.resize(field.width() * field.height());
    for (Index cell : field.cells()) progress.field[cell.x * field.height() + cell.y] = field[cell];
    progress.Save();
}

bool Rud11_GameController::LoadGame() {
    // A record emptied by forgetField has size 0 and is turned down here.
    if (std::ssize(progress.field) != field.width() * field.height()) return false;
    for (Index cell : field.cells())
        if (const int number = progress.field[cell.x * field.height() + cell.y]; number > 0) Spawn(cell, number);
    return true;
}

void Rud11_GameController::forgetField() {
    progress.field.clear();
    progress.Save();
}

void Rud11_GameController::CheckGameOver() {
    if (field.hasGroup()) return;
    isAnimating = true;
    forgetField();
    rabbit->droop();
    // A diagonal wave: {0, 0} fades at once and {4, 4} after 0.48, done at 0.88 and so within the
    // delay of 1.0 below.
    for (Index cell : field.cells()) bricks[cell]->object().fadeTo(0.55f, 0.4f).delay(0.06f * (cell.x + cell.y));
    look::shoutOut(object(), {}, "合不动了", shell.palette, 132);
    GameOver({.reason = "没有能合的数字了",
              .facts = {{"carrot", "最大的萝卜", std::to_string(field.highest())}},
              .delay = 1.0f});
}

void Rud11_GameController::onMerged(Index cell, int groupSize, int) {
    const int number = field[cell];
    const Vec2 at = GetBrickPosition(cell);
    play("merge", number - 1);
    bursts->dust(at - Vec2{0, 80});
    if (number >= 5 || groupSize >= 5) rabbit->hop();
    if (number >= 5) look::shoutOut(object(), at + Vec2{0, 110}, concat("+", number), shell.palette, 84);
    if (number < goalNumber) return;
    play("cheer");
    bursts->confetti();
}

// Equal neighbours hang together by a root.
void Rud11_GameController::draw(Painter& p) {
    drawLadder(p, {0, -patch.h / 2 - 160}, field.highest(), shell.palette);
    if (isAnimating) return;
    // Looking only right and up draws the root of a pair once.
    for (Index cell : field.cells())
        for (Index next : {cell + Index{1, 0}, cell + Index{0, 1}})
            if (field.contains(next) && field[cell] > 0 && field[next] == field[cell])
                p.line(GetBrickPosition(cell), GetBrickPosition(next), 56 * rested.share(0.12f),
                       mix(turnipColor(field[cell]), soil, 0.25f));
}

}  // namespace Tovani::Game::Eliminate::D11
