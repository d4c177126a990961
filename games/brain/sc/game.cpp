#include "games/brain/sc/gameplay_ui.h"
#include "games/brain/sc/progress.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/kit/shared_switches.h"

namespace Tovani::Game::Brain::SC {

namespace {

struct LevelSelectionUI : GameScene {
    void awake() override { object().add<SharedSwitches>(shell, SharedSwitches::Keys{}); }
    bool mayStart() override {
        chooseLevel(shell.user(), std::min(nextLevel(shell.user()), levelCount));
        return true;
    }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        panel.pair({"ui/grid", "选择关卡", [this] { shell.leave(MENU); }},
                   {"ui/crown", "无尽模式", [this] { HandleSurvivalModeButton(); }});
    }
    void HandleSurvivalModeButton() {
        chooseMode(shell.user(), GameMode::Endless);
        shell.leave(MAIN);
    }
};

void SelectLevel(Shell& shell) {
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

const auto game = GamePlay("SC", "ticktock").home<LevelSelectionUI>().side(MENU, SelectLevel).board<GameplayUI>();

}  // namespace

}  // namespace Tovani::Game::Brain::SC
