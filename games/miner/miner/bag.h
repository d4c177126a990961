#pragma once
#include "games/miner/miner/record.h"
#include "platform/look/panel.h"

namespace Tovani::Game::Miner {

void drawBagOfSize(engine::Painter& p, BackpackType size, engine::Vec2 centre, float height);

/// All the props that are held. A tap tells what one does, and offers to use it.
look::Panel& showBag(GameControl& game);
/// The larger bags, which the web shop sells.
void showBagShop();

}  // namespace Tovani::Game::Miner
