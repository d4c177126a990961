/*
 * Describes the game to the framework: a home scene, a side screen with the level menu, the board
 * and the painted background. From home a tap on a difficulty leads to the level menu, and a tap
 * on a level there stores it and leaves for the board. Two variants change this path: "combined"
 * goes from home straight to the play scene, and "launcher" puts a touch test in place of the
 * level menu.
 */
#include "games/brain/cf/combined_screen.h"
#include "games/brain/cf/difficulties.h"
#include "games/brain/cf/launcher.h"
#include "games/brain/cf/loose_buttons.h"
#include "games/brain/cf/progress.h"
#include "games/brain/cf/sewing_room.h"
#include "games/brain/cf/variant.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::CF {

namespace {

struct PanelMain : GameScene {
    void start() override {
        if (!isVariant("combined")) return;
        // currentScene is static and would otherwise keep the place of an earlier visit.
        CombinedScreen::currentScene = CombinedScreen::all_mainMenu;
        shell.leave(MAIN);
    }
    bool mayStart() override {
        GameUser& user = shell.user();
        int difficulty = chosenDifficulty(user);
        while (difficulty < 4 && GetBestLevel(user, difficulty) >= totalLevel[difficulty]) ++difficulty;
        user.set("difficulty", difficulty);
        // With a difficulty fully won the best equals the total, so it is capped at the last
        // index: 50 of 50 gives level 49.
        chooseLevel(user, std::min(GetBestLevel(user, difficulty), totalLevel[difficulty] - 1));
        return true;
    }
    std::vector<look::Panel::Choice> ways() override { return {HintShop::way(shell)}; }
    void fillStart(look::Panel& panel) override {
        panel.scene(310, shell.spec.friendIcon, 330).title(texts().GetString("mainTitle"), 92);
        panel.object().child("Buttons").anchored({0.5f, 1}).at(0, -310).ordered(1).add<LooseButtons>();
        addDifficulties(panel, shell, [this] { shell.leave(MENU); });
    }
};

void SelectLevel(Shell& shell) {
    if (isVariant("launcher")) return TestMouseTouch(shell);
    // best counts the levels won and is also the index of the next: with 3, levels 0 to 2 have
    // stars and level 3 is open too.
    const int difficulty = chosenDifficulty(shell.user()), best = GetBestLevel(shell.user(), difficulty);
    LevelList::onto(shell, {.title = difficultyName(difficulty),
                            .chapter = texts().GetString("levelTitle"),
                            .count = totalLevel[difficulty],
                            .next = best,
                            .open = [best](int level) { return level <= best; },
                            .stars = [best](int level) { return level < best ? 3 : 0; },
                            .play =
                                [&shell](int level) {
                                    chooseLevel(shell.user(), level);
                                    shell.leave(MAIN);
                                },
                            .goOn = texts().GetString("continue")});
}

const auto game =
    GamePlay("CF", "calm").home<PanelMain>().side(MENU, SelectLevel).board<MainScript>().painted(drawSewingRoom);

}  // namespace

}  // namespace Tovani::Game::Brain::CF
