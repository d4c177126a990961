#pragma once
#include "engine/draw/painter.h"
#include "games/casual/circleleap/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::CircleLeap {

/// What lies far behind the flowers; in screen units.
void drawDistance(engine::Painter& p, engine::Rect screen, float climbed, const look::Palette& c);

constexpr int petals = 14;

// These in units of the world.
void drawStem(engine::Painter& p, const CircleController& flower, const look::Palette& c);
void drawSunflower(engine::Painter& p, const CircleController& flower, float swell, const look::Palette& c);
void drawPetal(engine::Painter& p, Vec2 at, float degrees, float length, engine::Color tint = engine::white);
int petalsLeft(const CircleController& flower);
void drawBurr(engine::Painter& p, const SpikeController& spike, const look::Palette& c);
void drawHedges(engine::Painter& p, engine::Rect seen, const look::Palette& c);

}  // namespace Tovani::Game::Casual::CircleLeap
