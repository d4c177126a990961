#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// A hand whose fingertip lies at the point: what first levels show the player with.
void drawHand(engine::Painter& p, engine::Vec2 fingertip, float alpha);

/// The same, sliding from one point to the other again and again.
void drawSlidingHand(engine::Painter& p, engine::Vec2 from, engine::Vec2 to);

}  // namespace Tovani::Game
