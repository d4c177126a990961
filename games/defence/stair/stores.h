#pragma once
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::Defence::MG {

Wardrobe GunStore(const GameSpec& spec);     ///< for coins; its rows lie in "gun.data"
Wardrobe SkinManager(const GameSpec& spec);  ///< opened by the record's level; its rows lie in "skin.data"

}  // namespace Tovani::Game::Defence::MG
