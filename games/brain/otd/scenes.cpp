#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "games/brain/otd/night.h"
#include "games/brain/otd/play.h"
#include "games/brain/otd/progress.h"
#include "platform/gameframework/levels/level_game.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::OTD {

namespace {

using engine::concat;

void home() {
    auto& game = LevelGame::scene(DAPPID, look::Backdrop::Outdoors);
    game.canvas().child("Night").stretched().add<Night>(game.palette);
    look::Panel& panel = look::Panel::onto(game.canvas(), game.palette, 0.3f);
    const int open = std::min(Progress::levelPassed(), totalLevel - 1);
    panel.scene(470, [&palette = game.palette](engine::Painter& p, engine::Rect box) {
             look::drawBackdrop(p, {box.x, box.y - 600, box.w, 1300}, palette, look::Backdrop::Outdoors);
         }, "snail", 400)
        .title(std::string(game.game.title), look::gameTitleSize)
        .chips({{"trophy", "总分", concat(Progress::bestScore())}, {"star", "过关", concat(Progress::levelPassed(), "/", totalLevel)}})
        .go("ui/play", open > 0 ? texts().getString("continue") : "开始", [open] {
            Progress::setLevel(open);
            LevelGame::go(MAIN);
        })
        .pair({"ui/grid", "关卡", [] { LevelGame::go(MENU); }}, {"light-bulb", "提示商店", [&game] { game.openShop(); }})
        .open();
}

void levelMenu() {
    auto& game = LevelGame::scene(DAPPID, look::Backdrop::Outdoors);
    const int passed = Progress::levelPassed();
    LevelList::onto(game.canvas(), game.palette,
                    {.title = std::string(game.game.title),
                     .chapter = concat(texts().getString("Total Score:"), Progress::bestScore()),
                     .friendIcon = game.game.friendIcon.data(),
                     .count = totalLevel,
                     .next = passed,
                     .open = [passed](int level) { return level <= passed; },
                     .stars = Progress::stars,
                     .play =
                         [](int level) {
                             Progress::setLevel(level);
                             LevelGame::go(MAIN);
                         },
                     .back = [] { LevelGame::go(HOME); }});
}

void play() { LevelGame::scene(DAPPID, look::Backdrop::Board).object().add<Play>(); }

const bool added = [] {
    engine::scenes::add({std::string(DAPPID), std::string(HOME), home, true});
    engine::scenes::add({std::string(DAPPID), std::string(MENU), levelMenu});
    engine::scenes::add({std::string(DAPPID), std::string(MAIN), play});
    return true;
}();

}  // namespace

}  // namespace Tovani::Game::Brain::OTD
