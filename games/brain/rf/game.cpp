/*
 * Registers the game with its start scene, its level list as a side scene and UIManager as the
 * board. Both the start scene and the list choose the level by writing a zero-based index to
 * shell.user().level.
 */
#include "games/brain/rf/bay.h"
#include "games/brain/rf/progress.h"
#include "games/brain/rf/ui_manager.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::RF {

namespace {

struct Home : GameScene {
    bool mayStart() override {
        // With all 75 passed the count would point one past the end, so the last level, index 74,
        // is played again.
        shell.user().level = std::min(levelsPassed(shell.user()), levelCount - 1);
        return true;
    }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        panel.pair(levelsWay(shell, MENU), HintShop::way(shell));
    }
};

void SelectLevel(Shell& shell) {
    // At least one level is open: with none passed, index 0 still is.
    const int passed = levelsPassed(shell.user());
    LevelList::onto(shell, {.title = "反弹球",
                            .count = levelCount,
                            .next = passed,
                            .open = [passed](int index) { return index < std::max(passed, 1); },
                            .play =
                                [&shell](int index) {
                                    shell.user().level = index;
                                    shell.leave(MAIN);
                                },
                            .goOn = passed < levelCount ? "继续闯关" : ""});
}

const auto game = GamePlay("RF", "bay").home<Home>().side(MENU, SelectLevel).board<UIManager>().painted(drawBay);

}  // namespace

}  // namespace Tovani::Game::Brain::RF
