#pragma once
#include "games/brain/urb/rules.h"
#include "platform/kit/board_fit.h"
#include "platform/look/pieces.h"

/// The pictures: wooden gutters on a farm's lawn.
namespace Tovani::Game::Brain::URB {

constexpr float boardSide = 936;                                      ///< of the cells together
constexpr float toButtons = boardSide / 2 + 136;                      ///< from the middle of the board
inline float boardY() { return raisedMiddle(-90, toButtons + 130); }  ///< from the middle of the screen

inline engine::Vec2 toVec(Index cell) { return {static_cast<float>(cell.x), static_cast<float>(cell.y)}; }

/// Each world has its own time of day and its own crop.
void drawLawn(engine::Painter& p, engine::Rect screen, const look::Palette& palette, int world);
const char* cropOf(int world);
void drawBed(engine::Painter& p, const look::Palette& palette, int size);

// Round (0, 0), for a cell 100 wide.
/// A point of the gutter between two edges, `share` 0 to 1. No edge, (0, 0), is the middle.
engine::Vec2 gutterPoint(Index from, Index to, float share);
engine::Vec2 starPlace(const TileP& tile);
void drawGutterLine(engine::Painter& p, Index from, Index to, float width, engine::Color color);
void drawTile(engine::Painter& p, const look::Palette& palette, const TileP& tile, float joined);
void drawEgg(engine::Painter& p, float degrees);
void drawSpinningStar(engine::Painter& p, engine::Vec2 at, float size, float turn);

}  // namespace Tovani::Game::Brain::URB
