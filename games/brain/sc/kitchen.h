/*
 * Declares the drawing of the room, its walls and counter, and the clocks in a given palette, with
 * lookups for a clock's colour and its effect.
 */
#pragma once
#include "games/brain/sc/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Brain::SC {

// The plane of the rules is 10 high, which makes 1920 screen units.
inline constexpr float unit = 192;  ///< screen units to one of the rules
inline constexpr int wallColors = 4;

void drawWall(engine::Painter& p, Rect screen, const look::Palette& palette, int color);
void drawKitchen(engine::Painter& p, Rect screen, const look::Palette& palette, int color);
void drawCounter(engine::Painter& p, Rect screen, const look::Palette& palette);
void drawWalls(engine::Painter& p, const look::Palette& palette);
void drawClock(engine::Painter& p, const ClockController& clock, float size, const look::Palette& palette);

engine::Color colorOf(const ClockController& clock, const look::Palette& palette);
const char* effectOf(ClockType type);  ///< in a word

}  // namespace Tovani::Game::Brain::SC
