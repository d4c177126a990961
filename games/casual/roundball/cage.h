#pragma once
#include "games/casual/roundball/rules.h"
#include "platform/look/pieces.h"

/// The hamster's home, in screen units from the wheel's hub.
namespace Tovani::Game::Casual::RoundBall {

constexpr float unit = 182;  ///< screen units to one of the rules

void drawCage(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
void drawWheel(engine::Painter& p, const Wheel& wheel, engine::Color rim, const look::Palette& palette);
void drawSeed(engine::Painter& p, Vec2 at, float size, float degrees);
/// `squash`: 1 just after a bounce, 0 when round again.
void drawHamster(engine::Painter& p, Vec2 at, Vec2 way, float squash, const look::Palette& palette);

}  // namespace Tovani::Game::Casual::RoundBall
