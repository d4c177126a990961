/*
 * Declares the game's entry: `UIController` runs the world, and two side screens offer the
 * upgrades and the choice of character.
 */
#include "games/defence/bs/shops.h"
#include "games/defence/bs/ui_controller.h"

namespace Tovani::Game::Defence::BS {

static const auto game = GamePlay("BS", "current", look::Backdrop::Plain)
                             .world<UIController>()
                             .side<UpgradeController>("ZaziziDarezozaUpgrade", {.title = "升级"})
                             .side("ZaziziDarezozaCharacter", CharacterScroller, {.title = "角色"});

}  // namespace Tovani::Game::Defence::BS
