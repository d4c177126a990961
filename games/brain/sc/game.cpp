/*
 * Registers the game with the platform as a home scene, a level list at the side, a play board and
 * a rule for merging records. Choices travel in the user's data: a level or mode is stored there
 * first, then shell.leave(MAIN) opens the board, so that order must be kept. The home rolls the
 * wall colour and the list draws the same one.
 */
#include "games/brain/sc/gameplay_ui.h"
#include "games/brain/sc/kitchen.h"
#include "games/brain/sc/progress.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/panels/mark_row.h"
#include "platform/kit/shared_switches.h"

namespace Tovani::Game::Brain::SC {

namespace {

int menuColor = 0;  // of the wall: the home draws it, the list follows

struct LevelSelectionUI : GameScene {
    void awake() override {
        object().add<SharedSwitches>(shell, SharedSwitches::Keys{});
        menuColor = engine::dice().range(0, wallColors);
        shell.field().add<look::Drawing>([this](engine::Painter& p, Rect screen) {
            drawKitchen(p, screen, shell.palette, menuColor);
            drawCounter(p, screen, shell.palette);
        });
    }
    // Caps the choice: were nextLevel to give 101 with levelCount at 100, level 100 would be
    // played.
    bool mayStart() override {
        chooseLevel(shell.user(), std::min(nextLevel(shell.user()), levelCount));
        return true;
    }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        MarkRow::onto(panel, [this] {
            const GameUser& user = shell.user();
            return Mark{"trophy", engine::concat("已过 ", levelsPassed(user), " 关 · 无尽最佳 ", user.best_score)};
        });
        panel.pair({"ui/grid", "选择关卡", [this] { shell.leave(MENU); }},
                   {"ui/crown", "无尽模式", [this] { HandleSurvivalModeButton(); }});
    }
    void HandleSurvivalModeButton() {
        chooseMode(shell.user(), GameMode::Endless);
        shell.leave(MAIN);
    }
};

void SelectLevel(Shell& shell) {
    shell.field().add<look::Drawing>(
        [&shell](engine::Painter& p, Rect screen) { drawWall(p, screen, shell.palette, menuColor); });
    // The list counts from 0 and the levels from 1, hence the + 1 in the callbacks and the - 1 for
    // next: index 4 is level 5.
    LevelList::onto(shell, {.title = "指针英雄",
                            .count = levelCount,
                            .next = nextLevel(shell.user()) - 1,
                            .open = [&shell](int index) { return isOpen(shell.user(), index + 1); },
                            .stars = [](int index) { return starsOf(index + 1); },
                            .play =
                                [&shell](int index) {
                                    chooseLevel(shell.user(), index + 1);
                                    shell.leave(MAIN);
                                }});
}

// Counted afresh from the merged data, because levels passed in both records would be counted
// twice in a sum.
void countPassed(GameUser& merged, const GameUser&, const GameUser&) { merged.set("_passed", levelsPassed(merged)); }

const auto game = GamePlay("SC", "ticktock")
                      .home<LevelSelectionUI>()
                      .side(MENU, SelectLevel)
                      .board<GameplayUI>()
                      .record({.mergeAnswer = countPassed});

}  // namespace

}  // namespace Tovani::Game::Brain::SC
