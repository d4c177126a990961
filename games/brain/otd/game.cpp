#include "engine/core/concat.h"
#include "games/brain/otd/play.h"
#include "games/brain/otd/progress.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::OTD {

namespace {

using engine::concat;

struct Home : GameScene {
    Home() { Progress::setLevel(-1); }
    std::vector<look::Panel::Choice> ways() override {
        return {{"ui/grid", "关卡", [this] { shell.leave(MENU); }},
                {"ui/bulb", "提示", [this] { HintShop::open(shell); }}};
    }
};

void levelMenu(Shell& shell) {
    Progress::restore(shell.user().total_completed);
    const int passed = Progress::levelPassed();
    LevelList::onto(shell, {.title = std::string(shell.spec.title),
                            .chapter = concat(texts().getString("Total Score:"), Progress::bestScore()),
                            .count = totalLevel,
                            .next = passed,
                            .open = [passed](int level) { return level <= passed; },
                            .stars = Progress::stars,
                            .play =
                                [](int level) {
                                    Progress::setLevel(level);
                                    Sences::LoadScene(MAIN);
                                }});
}

const auto game = GamePlay("OTD", "night").home<Home>().side(MENU, levelMenu).board<Play>();

}  // namespace

}  // namespace Tovani::Game::Brain::OTD
