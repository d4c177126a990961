/*
 * Declares the skins on offer and the call that opens their shop.
 */
#pragma once
#include "platform/kit/wardrobe/over_play.h"

namespace Tovani::Game::Agile::LC {

Wardrobe skins(const GameSpec& game);
void ShowShopCanvas(Shell& shell);

}  // namespace Tovani::Game::Agile::LC
