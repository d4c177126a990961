#pragma once
#include "games/racing/pb/money_manager.h"
#include "platform/look/panel.h"

namespace Tovani::Game::Racing::PB {

/// One row of a panel with the shots' damage and rate.
void addValues(look::Panel& panel, const MoneyManager& money);
/// The balance, the run's gain and the upgrades, on a result. Where that is `crowded`, a button leads to them.
void addEarnings(look::Panel& panel, MoneyManager& money, int earned, bool crowded);
void OpenUpgradeMenu(engine::Object& canvas, const look::Palette& palette, MoneyManager& money);

}  // namespace Tovani::Game::Racing::PB
