#pragma once
#include "games/defence/stair/game_manager.h"
#include "platform/look/pieces.h"

/// The desert town and its people. Figures stand on (0, 0) and look to the right.
namespace Tovani::Game::Defence::MG {

void drawTown(engine::Painter& p, const look::Palette& c, const GameManager& level);
void drawGun(engine::Painter& p, const look::Palette& c, const Weapon& gun);  ///< round its pivot
void drawCork(engine::Painter& p, Vec2 at, float degrees);
void drawPoncho(engine::Painter& p, const look::Palette& c, float stride);
/// `facing` is the sideways scale it is drawn under, which the picture on its label undoes.
void drawBandit(engine::Painter& p, const look::Palette& c, int look, float facing, bool fallen);
void drawSombrero(engine::Painter& p, const look::Palette& c, Vec2 at, float degrees);

}  // namespace Tovani::Game::Defence::MG
