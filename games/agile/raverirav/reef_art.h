#pragma once
#include "engine/draw/painter.h"
#include "games/agile/raverirav/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::RaverIrav {

constexpr float unit = 192;  ///< of the screen, for one of the water

/// Deep water; `light`, 0 to 1, lets the far things show.
void drawWater(engine::Painter& p, engine::Rect all, engine::Color water, float light, const look::Palette& palette);
void drawRing(engine::Painter& p, const RingShape& shape, float degrees, const look::Palette& palette);
/// Points to the right; `kick` 0 to 1 after a shot.
void drawCannon(engine::Painter& p, float degrees, float kick, engine::Color aim, const look::Palette& palette);
void drawPearl(engine::Painter& p, const Ball& ball);

}  // namespace Tovani::Game::Agile::RaverIrav
