#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::SH {

enum class Daytime : uint8_t { Morning, Noon, Evening };

/// Sky, buttes and the gorge behind the pillars; how far each row has moved to the left is in screen units.
void drawCanyon(engine::Painter& p, engine::Rect all, const look::Palette& palette, Daytime time, float frontMoved,
                float behindMoved);

/// A pillar whose top lies at the origin, reaching down to `bottom`.
void drawPillar(engine::Painter& p, float width, float bottom, const look::Palette& palette);

/// Bushes at the lower edge of the screen, in front of everything.
void drawBushes(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::SH
