#pragma once
#include "engine/draw/painter.h"
#include "games/boring/bj/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::BJ {

/// The open tent with the sea behind it, and the far side of the pool.
void drawCircus(engine::Painter& p, const look::Palette& c);
/// What stands before seal and ball: the water, and the pool's near rim.
void drawPool(engine::Painter& p, const look::Palette& c);
/// `squash` is 0 for a round one.
void drawBeachBall(engine::Painter& p, const look::Palette& c, const BallJuggle& ball, float squash);

}  // namespace Tovani::Game::Boring::BJ
