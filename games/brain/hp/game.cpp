/*
 * Puts the game's scenes together: the home with its four worlds, the level list and the board.
 * They hand over through the user's record: a scene stores the chosen world or the current level
 * before it lets the next one start, and the level list reads the world back from there.
 */
#include "games/brain/hp/lagoon.h"
#include "games/brain/hp/main_controller.h"
#include "games/brain/hp/progress.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/development_only.h"
#include "platform/kit/faded_load.h"
#include "platform/kit/level_store.h"

namespace Tovani::Game::Brain::HP {

namespace {

/// The home: four worlds, all open. Its yellow button plays the first level not yet passed, from the chosen world on.
class WorldController : public GameScene {
public:
    void awake() override {
        object().add<BaseController>(shell);
        DevelopmentOnly({{"duriZezovu_coins", 1000}}, {"duriZezovu_"});
    }

    bool mayStart() override {
        // An unlock level above MAX_LEVEL means that the world is passed. The search stops at the
        // last world even if that is passed too, and min() then replays its last level instead of
        // asking for one that doesn't exist.
        int world = chosenWorld(shell);
        while (world < Const::WORLDS && GetUnlockLevel(shell, world) > Const::MAX_LEVEL) ++world;
        shell.user().set("chosen_world", world);
        setCurrentLevel(shell.user(), std::min(GetUnlockLevel(shell, world), Const::MAX_LEVEL));
        return true;
    }

    void fillStart(look::Panel& panel) override {
        panel.scene(300, shell.spec.friendIcon, 310).title(std::string(shell.spec.title), look::gameTitleSize);
        // Rows count from 0 and worlds from 1. The unlock level is the first one not passed, so
        // one less is the number passed.
        addPackRows(panel, Const::WORLDS, [this](int index) -> LevelPack {
            return {.title = Const::WORLD_NAME[index],
                    .passed = GetUnlockLevel(shell, index + 1) - 1,
                    .total = Const::MAX_LEVEL,
                    .choose = [this, index] {
                        shell.user().set("chosen_world", index + 1);
                        leaveFaded(shell, std::string(MENU));
                    }};
        });
    }

    std::vector<look::Panel::Choice> ways() override {
        return {{"ui/bulb", "提示", [this] { openShop(shell); }}};
    }
};

void SelectLevelController(Shell& shell) {
    shell.canvas().add<BaseController>(shell);
    const int world = chosenWorld(shell), unlocked = GetUnlockLevel(shell, world);
    const auto play = [&shell](int index) {
        setCurrentLevel(shell.user(), index + 1);
        leaveFaded(shell, std::string(MAIN));
    };
    // Indexes count from 0: with level 3 unlocked, 0 to 2 are open and 2 is next. With an unlock
    // level of MAX_LEVEL + 1, next is the count itself, one past the last.
    LevelList::onto(shell, {.title = Const::WORLD_NAME[world - 1],
                            .count = Const::MAX_LEVEL,
                            .next = unlocked - 1,
                            .open = [unlocked](int index) { return index < unlocked; },
                            .play = play});
}

const auto game = GamePlay("HP", "lagoon")
                      .home<WorldController>()
                      .side(MENU, SelectLevelController)
                      .board<MainController>()
                      .painted(drawLagoon);

}  // namespace

}  // namespace Tovani::Game::Brain::HP
