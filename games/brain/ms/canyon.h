#pragma once
#include "games/brain/ms/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Brain::MS {

/// Screen units to one of the level's.
inline float unitOf(int level) { return 120 / CameraController::widening(level); }

void drawCanyon(engine::Painter& p, Rect screen, const look::Palette& palette);

// In screen units.
void drawRocks(engine::Painter& p, const LevelMap& map, float unit, const look::Palette& palette);
void drawTouchArea(engine::Painter& p, const LevelMap& map, float unit, const look::Palette& palette, float glow = 0);
void drawBall(engine::Painter& p, Vec2 at, float radius, float degrees, const look::Palette& palette);
/// `open` goes from 1 to 0 as it closes. The ball belongs between its back and its front.
void drawPouchBack(engine::Painter& p, const BoxControl& box, float unit, float open, const look::Palette& palette);
void drawPouchFront(engine::Painter& p, const BoxControl& box, float unit, int level, const look::Palette& palette);

}  // namespace Tovani::Game::Brain::MS
