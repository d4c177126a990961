/*
 * Puts the game together: home screen, list of levels, map and board, tied to their scene names in
 * `game`. From home the player starts the level that `LevelUnlock` gives, or leaves for the list
 * or the map. The list counts from 0 while levels count from 1, so its callbacks add 1.
 */
#include "engine/device/phone.h"
#include "games/brain/ms/canyon.h"
#include "games/brain/ms/map_level.h"
#include "games/brain/ms/progress.h"
#include "games/brain/ms/ui_manager.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/hub/quit_controller.h"
#include "platform/kit/maker_site.h"

namespace Tovani::Game::Brain::MS {

namespace {

struct ShowLink {
    std::string urlLink = makerSite;
    void OpenUrl() const {
        // Hands on web addresses alone; text with another beginning does nothing.
        if (urlLink.starts_with("https://") || urlLink.starts_with("http://")) engine::phone().openInBrowser(urlLink);
    }
};

struct Home : GameScene {
    std::vector<look::Panel::Choice> ways() override {
        return {{"ui/link", "官网", [] { ShowLink{}.OpenUrl(); }}, QuitController::way()};
    }
    bool mayStart() override {
        // Sets the level before the start is allowed, so that one picked earlier from the list
        // doesn't linger.
        chooseLevel(shell.user(), LevelUnlock(shell.user()));
        return true;
    }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        panel.pair(levelsWay(shell, SELECTLEVEL), {"ui/flag", "峡谷小路", [this] { shell.leave(MAP); }});
    }
};

void SelectLevel(Shell& shell) {
    const int best = shell.user().best_level;
    LevelList::onto(shell, {.title = "投射大师",
                            .count = levelCount,
                            .next = best,
                            .open = [best](int index) { return index < std::max(best, 1); },
                            .stars = [](int index) { return bestStars(index + 1); },
                            .play = [&shell](int index) { LoadLevel(shell, index + 1); },
                            .goOn = best < levelCount ? "继续闯关" : ""});
}

const auto game = GamePlay("MS", "canyon")
                      .home<Home>()
                      .side(SELECTLEVEL, SelectLevel)
                      .side<MapLevel>(MAP, {.title = "峡谷小路"})
                      .board<UIManager>()
                      .painted(drawCanyon);

}  // namespace

}  // namespace Tovani::Game::Brain::MS
