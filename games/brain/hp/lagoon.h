#pragma once
#include "games/brain/hp/level.h"
#include "platform/look/pieces.h"

/// The pictures: a giant turtle in a lagoon, seen from above.
namespace Tovani::Game::Brain::HP {

void drawLagoon(engine::Painter& p, engine::Rect screen, const look::Palette& palette);

constexpr float turtleHeading = 52;  ///< degrees from the right
/// Round (0, 0). `stroke`: 0 while it floats, 1 while it swims with all its might.
void drawTurtle(engine::Painter& p, float stroke, bool glad);
void drawBeach(engine::Painter& p, engine::Rect tray);

// In the board's units.
engine::Color glassOf(int id);
void drawHexagon(engine::Painter& p, engine::Vec2 at, float radius, const engine::Paint& paint);
void drawGlass(engine::Painter& p, engine::Vec2 at, engine::Color color);
void drawField(engine::Painter& p, const GameLevel& level, float polished);

}  // namespace Tovani::Game::Brain::HP
