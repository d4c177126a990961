#pragma once
#include "engine/draw/painter.h"
#include "games/boring/cl/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::CL {

/// A fishing harbour on a bright morning, far behind the rope.
void drawHarbour(engine::Painter& p, engine::Rect seen, float travelled, const look::Palette& palette);
void drawHawser(engine::Painter& p, engine::Rect seen, const ChallengeGenerator& chain, const look::Palette& palette);
/// The life ring is seen almost edge on: its far half lies behind the rope, its near half before it.
void drawRingHalf(engine::Painter& p, bool near, const look::Palette& palette);

}  // namespace Tovani::Game::Boring::CL
