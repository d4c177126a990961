#pragma once
#include "engine/draw/painter.h"
#include "games/crackpot/fd/items.h"

/// Who and what moves, in screen units.
namespace Tovani::Game::Crackpot::FD {

struct DragonPose {
    bool king;
    float gape, chomp;  ///< 0 to 1
    float hiccup;       ///< how far it has come; 1: none
    bool sooty;
};
/// With its mouth at (0, 0).
void drawDragon(engine::Painter& p, const DragonPose& pose);
void drawCook(engine::Painter& p, Vec2 at, float throwing);
/// A `wanted` one would go on with the combo, and shines.
void drawItem(engine::Painter& p, const Item& item, bool wanted);

}  // namespace Tovani::Game::Crackpot::FD
