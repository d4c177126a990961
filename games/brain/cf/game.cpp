#include "games/brain/cf/loose_buttons.h"
#include "games/brain/cf/main_script.h"
#include "games/brain/cf/progress.h"
#include "games/brain/cf/wool.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"

namespace Tovani::Game::Brain::CF {

namespace {

void chooseLevel(Shell& shell, int level) {
    shell.user().level = level;
    shell.user().set("currentLevel", level);
}

struct PanelMain : GameScene {
    // Again and again: on a new phone the server's answer brings the levels passed.
    void update() override {
        const int last = std::clamp(shell.user().number("difficulty"), 0, 4);
        chooseLevel(shell, std::min(GetBestLevel(shell.user(), last), totalLevel[last] - 1));
    }
    std::vector<look::Panel::Choice> ways() override {
        return {{"ui/bulb", "提示", [this] { HintShop::open(shell); }}};
    }
    void fillStart(look::Panel& panel) override {
        panel.scene(310, shell.spec.friendIcon, 330).title(texts().GetString("mainTitle"), 92);
        panel.object().child("Buttons").anchored({0.5f, 1}).at(0, -310).ordered(1).add<LooseButtons>();
        std::vector<LevelPack> packs;
        for (int difficulty = 0; difficulty < 5; ++difficulty) {
            const int passed = GetBestLevel(shell.user(), difficulty), total = totalLevel[difficulty];
            const auto choose = [this, difficulty] {
                shell.user().set("difficulty", difficulty);
                shell.leave(MENU);
            };
            const auto button = [=](engine::Painter& p) {
                drawSewnButton(p, {}, 100, difficulty + 1, passed >= total);
            };
            packs.push_back({.title = difficultyName(difficulty),
                             .passed = passed,
                             .total = total,
                             .choose = choose,
                             .picture = button});
        }
        addPackRows(panel, packs);
    }
};

void SelectLevel(Shell& shell) {
    const int difficulty = std::clamp(shell.user().number("difficulty"), 0, 4),
              best = GetBestLevel(shell.user(), difficulty);
    LevelList::onto(shell, {.title = difficultyName(difficulty),
                            .chapter = texts().GetString("levelTitle"),
                            .count = totalLevel[difficulty],
                            .next = best,
                            .open = [best](int level) { return level <= best; },
                            .stars = [best](int level) { return level < best ? 3 : 0; },
                            .play =
                                [&shell](int level) {
                                    chooseLevel(shell, level);
                                    Sences::LoadScene(MAIN);
                                },
                            .goOn = texts().GetString("continue")});
}

const auto game = GamePlay("CF", "calm").home<PanelMain>().side(MENU, SelectLevel).board<MainScript>();

}  // namespace

}  // namespace Tovani::Game::Brain::CF
