#include "games/brain/ub/play.h"

#include "engine/core/concat.h"
#include "games/brain/ub/barnyard.h"
#include "games/brain/ub/progress.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/kit/base_controller.h"

namespace Tovani::Game::Brain::UB {

using namespace engine;

void MainManager::awake() {
    object().stretched().add<BaseController>(shell);
    object().child("Stars").at(0, yardAt.y + yardSide / 2 + 140).add<look::Drawing>([this](Painter& p, Rect) {
        p.roundBox(Rect::centred({}, {280, 104}), 52, look::paper);
        drawStars(p, {}, 68, stars, look::sand);
    });
    const ButtonRow row{shell, object(), yardAt.y - yardSide / 2 - 140, 440};
    undoButton = &row.add(-244, {.text = "撤销", .icon = "ui/undo"}, [this] { yard->undo(); });
    row.addRestart(220, [this] { shell.replay(); });
}

void MainManager::startRun() {
    world = currentWorld(shell);
    level = LevelController::GetCurrentLevel(world);
    stars = LevelController::GetNumStarInWorld(world, level);
    chooseLevel(shell, level);
    const auto loaded = loadLevel(world, level);
    if (!loaded) return shell.goHome();
    if (yard) yard->object().destroy();
    yard = object().child("Yard").at(yardAt).add<Yard>(shell.palette, *loaded);
    yard->onExit = [this] { ShowEndLevel(); };
    if (world == 1 && level == 1) yard->object().child("Hand").add<look::Hand>([this] { return yard->lesson(); });
}

void MainManager::update() { undoButton->setUsable(yard && yard->region().moveCount() > 0); }

void MainManager::onPause(bool) {
    if (yard) yard->letGo();
}

look::Readings MainManager::readings() const {
    if (!yard) return {.score = "", .best = ""};
    const int moves = yard->region().moveCount(), par = yard->region().designMove;
    return {.score = concat(moves, "/", par),
            .best = concat(Const::WORLD_NAMES[world - 1], level < 10 ? " 0" : " ", level),
            .bestIcon = "",
            .progress = static_cast<float>(moves) / static_cast<float>(std::max(1, par))};
}

std::vector<look::Panel::Choice> MainManager::ways() { return {levelsWay(shell, MENU)}; }

void MainManager::ShowEndLevel() {
    const int move = yard->region().moveCount(), earned = starsFor(move, yard->region().designMove);
    LevelController::SetInfo(world, level, move, earned);
    const int best = LevelController::GetBestMove(world, level, move);
    chooseLevel(shell, level);
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("Move: ", move, "    Best: ", best),
                  .stars = earned,
                  .starTimes = {0.7f, 1.2f, 1.7f},
                  .next = [this] { OnNext(); },
                  .nextText = level < Const::WORLD_LEVELS ? "下一关" : "选关",
                  .delay = 0.5f,
                  .fanfare = false});
}

void MainManager::OnNext() {
    if (level >= Const::WORLD_LEVELS) return shell.leave(MENU);
    chooseLevel(shell, level + 1);
    shell.leave(MAIN);
}

}  // namespace Tovani::Game::Brain::UB
