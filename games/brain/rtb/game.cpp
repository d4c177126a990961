/*
 * Registers RTB with its start page, its level list and the world it is played in, and settles
 * which levels are open. Levels count from 1, and the user's best level is the highest open one,
 * not the highest passed, which is why the code here keeps adding or taking away one.
 */
#include "engine/data/settings.h"
#include "engine/input/key.h"
#include "games/brain/rtb/game_controller.h"
#include "games/brain/rtb/player_movement.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::RTB {

namespace {

// A new user with 0 gets level 1, and passing the last level, which stores levelCount + 1, still
// gives levelCount.
int highestOpen(Shell& shell) { return std::clamp(shell.user().best_level, 1, levelCount); }

struct Home : GameScene {
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        panel.space(240, 16).add<PlayerMovement>();
    }
    void onKey(int key, bool down) override {
        if (key == engine::Key::Space && down) shell.startRun();
    }
    // Stores the level to play before the run begins and then always agrees to start.
    bool mayStart() override { return setCurrentLevel(shell.user(), highestOpen(shell)), true; }
    std::vector<look::Panel::Choice> ways() override { return {levelsWay(shell, MENU)}; }
};

void SelectLevel(Shell& shell) {
    // Makes sure the first level is open under its own key, whatever the best level is.
    engine::settings().setText("1", "1");
    const int best = highestOpen(shell);
    // The list counts from 0 and the keys from 1, so entry 4 is open with a best level of 5 or
    // more, or with "1" stored under 5.
    const auto isOpen = [best](int i) { return i < best || engine::settings().getText(engine::concat(i + 1)) == "1"; };
    const auto LoadLevel = [&shell](int i) { setCurrentLevel(shell.user(), i + 1), shell.leave(MAIN); };
    LevelList::onto(shell, {.title = std::string(shell.spec.title),
                            .count = levelCount,
                            .next = std::max(0, shell.user().best_level - 1),
                            .open = isOpen,
                            .play = LoadLevel});
}

// The reports leave the total out, so the server's is that of the last registration.
void countPassed(GameUser& merged, const GameUser&, const GameUser&) {
    // With 8 as the highest open level 7 are passed; the larger number wins, so a total never
    // shrinks here.
    merged.total_completed = std::max(merged.total_completed, merged.best_level - 1);
}

const auto game = GamePlay("RTB", "pantry")
                      .home<Home>()
                      .side(MENU, SelectLevel)
                      .world<GameController>()
                      .record({.mergeAnswer = countPassed});

}  // namespace

}  // namespace Tovani::Game::Brain::RTB
