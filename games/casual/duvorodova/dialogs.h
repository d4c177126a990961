/*
 * Declares the dialogs and two text helpers; each dialog writes its content and handlers into a
 * panel it is given, and changes the game through MainController.
 */
#pragma once
#include "games/casual/duvorodova/rules.h"
#include "platform/look/panel.h"

/// The workshop's dialogs. Each fills a panel; its caller opens it.
namespace Tovani::Game::Casual::DuvorOdova {

// Indexed by Currency, so the order must follow its values: coin, speed, ruby.
constexpr const char* currencyIcons[]{"coin", "high-voltage", "diamond-red"};

std::string wholeText(double value);
std::string speedTimeText(const MainController& game);

// `close` is the caller's, which lets leaving the shop do more than close the panel.
void ShowShopDialog(look::Panel& panel, MainController& game, std::function<void()> close);
void ShowExchangeDialog(look::Panel& panel, MainController& game);
void ShowSpeedX2Dialog(look::Panel& panel, MainController& game);
void ShowCareerDialog(look::Panel& panel, MainController& game);
void ShowRubyShop(look::Panel& panel);
void ShowMergeNewPlane(look::Panel& panel, int level);
/// `claimed` hears what was paid.
void ShowLevelUpBonus(look::Panel& panel, MainController& game, std::function<void(Currency)> claimed);
void ShowOfflineEarning(look::Panel& panel, MainController& game, std::function<void(Currency)> claimed);

}  // namespace Tovani::Game::Casual::DuvorOdova
