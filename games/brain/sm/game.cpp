/*
 * Registers the maze game with its home page, a side page that lists the levels, and the world
 * they are played in. Both pages write the current level to the user's record, the list just
 * before it leaves for the main scene.
 */
#include "games/brain/sm/ui_manager.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::SM {

namespace {

struct Home : GameScene {
    // In every frame, since the server may still bring a higher best.
    void update() override { setCurrentLevel(shell.user(), shell.user().best_level + 1); }
    std::vector<look::Panel::Choice> ways() override { return waysOf(shell); }
};

void FillGrid(Shell& shell) {
    // Indexes count from 0 and levels from 1: a best of 4 opens indexes 0 to 4, which are levels 1
    // to 5.
    const int best = std::max(0, shell.user().best_level);
    const auto LoadLevel = [&shell](int index) {
        setCurrentLevel(shell.user(), index + 1);
        shell.leave(MAIN);
    };
    LevelList::onto(shell, {.title = std::string(shell.spec.title),
                            .count = 256,
                            .next = best,
                            .open = [best](int index) { return index <= best; },
                            .play = LoadLevel});
}

const auto superMaze = GamePlay("SM", "temple").home<Home>().side(SELECTLEVEL, FillGrid).world<UIManager>();

}  // namespace

}  // namespace Tovani::Game::Brain::SM
