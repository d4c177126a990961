#pragma once
#include "engine/draw/painter.h"
#include "games/agile/esd/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::ESD {

constexpr int skies = 3;

void drawEvening(engine::Painter& p, engine::Rect seen, int sky, const look::Palette& c);
void drawDusk(engine::Painter& p, engine::Rect seen, const look::Palette& c);  ///< keeps the score clear of clouds
void drawGuideLines(engine::Painter& p, engine::Rect seen);  ///< for developers: where the clouds hang
void drawHangingCloud(engine::Painter& p, const ESDCloudController& cloud, const Descent& descent, float zoom,
                      const look::Palette& c);

}  // namespace Tovani::Game::Agile::ESD
