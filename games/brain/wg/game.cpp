#include "engine/input/input.h"
#include "games/brain/wg/game_screen.h"
#include "games/brain/wg/menu_screens.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/reward/earnings.h"

namespace Tovani::Game::Brain::WG {

namespace {

/// The one scene. Its run lasts as long as the visit, and each board is reported from within it.
class UIManager : public GameScene {
public:
    void awake() override {
        object().stretched();
        add<UIScreenMain>("main");
        add<UIScreenCategories>("categories");
        add<UIScreenCategoryLevels>("category_levels");
        add<UIScreenGame>("game");
        add<UIScreenCompleteOverlay>("complete");
    }
    void startRun() override {
        shell.user().level = 0;
        manager.restore(std::max(shell.user().total_completed, shell.user().best_level));
        screens.Show("main", {});
    }
    void update() override {
        shell.hud().object().setHidden(screens.overlay || !ofScreen());
        if (screens.overlay) betweenBoards = true;
        else if (engine::Input::pressed()) betweenBoards = false;
        if (betweenBoards && !screens.overlay && !engine::Input::held()) earnings::show();
    }
    look::Readings readings() const override { return ofScreen().value_or(look::Readings{}); }
    std::vector<look::Panel::Choice> ways() override {
        return {{"ui/cart", "商店", [this] { HintShop::open(shell); }}};
    }

private:
    template <class Screen>
    Screen& add(Name id) {
        engine::Object& host = object().child(id).stretched();
        Screen& screen = host.add<Screen>(shell, manager, screens);
        screens.uiScreens[id] = &screen;
        host.setActive(false);
        return screen;
    }
    std::optional<look::Readings> ofScreen() const {
        return screens.currentUIScreen ? screens.currentUIScreen->readings() : std::nullopt;
    }

    GameManager manager{shell.record()};
    UIScreenController screens;
    bool betweenBoards = false;  ///< one is done, and no finger has gone on yet: a chest may open
};

// The starting hints are a newcomer's: whose account has some had them on another phone.
void takeBackStart(GameUser& merged, const GameUser& answer, const GameUser& current) {
    const int hints = merged.number("hint") - GameManager::startingHints;
    if (!current.registered && answer.number("hint") > 0) merged.set("hint", std::max(0, hints));
}

const auto wordGame = GamePlay("WG", "breakfast", look::Backdrop::Plain)
                          .board<UIManager>()
                          .painted(drawTable)
                          .record({.mergeAnswer = takeBackStart});

}  // namespace

}  // namespace Tovani::Game::Brain::WG
