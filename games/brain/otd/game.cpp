/*
 * Registers the puzzle with the shell as a home screen, a level menu and a board. Starting from
 * home leads to the menu instead of a run; picking a level there notes it in GameManager and fades
 * over to the board.
 */
#include "engine/core/concat.h"
#include "games/brain/otd/game_manager.h"
#include "games/brain/otd/main_script.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/kit/faded_load.h"

namespace Tovani::Game::Brain::OTD {

namespace {

using engine::concat;

struct PanelMain : GameScene {
    // Coming home clears the chosen level until the menu sets another.
    PanelMain() { GameManager::setLevel(-1); }
    bool mayStart() override {  // the way to a run leads through the menu
        leaveFaded(shell, std::string(MENU));
        return false;
    }
    std::vector<look::Panel::Choice> ways() override { return {HintShop::way(shell)}; }
};

void LevelMenu(Shell& shell) {
    // Restored first, because the score and the passed count below are read from GameManager.
    GameManager::restore(shell.user().total_completed);
    const int passed = GameManager::levelPassed();
    // With 3 passed, levels 0 to 3 are open, the last being the next to play. `passed` is captured
    // by value, as the list may ask after this function has returned.
    LevelList::onto(shell, {.title = std::string(shell.spec.title),
                            .chapter = concat(texts().GetString("Total Score:"), GameManager::bestScore()),
                            .count = totalLevel,
                            .next = passed,
                            .open = [passed](int level) { return level <= passed; },
                            .stars = GameManager::lvStar,
                            .play =
                                [&shell](int level) {
                                    // Set before the scene changes, so the choice is in place when
                                    // the board loads.
                                    GameManager::setLevel(level);
                                    leaveFaded(shell, std::string(MAIN));
                                },
                            .goOn = texts().GetString("continue")});
}

const auto game = GamePlay("OTD", "night").home<PanelMain>().side(MENU, LevelMenu).board<MainScript>();

}  // namespace

}  // namespace Tovani::Game::Brain::OTD
