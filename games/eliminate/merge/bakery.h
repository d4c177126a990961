#pragma once
#include "games/eliminate/merge/board.h"
#include "platform/look/pieces.h"

/// How pieces, power-ups and the shop round them look. A tile is `pitch` wide at scale 1.
namespace Tovani::Game::Eliminate::MG {

constexpr float pitch = 186;

engine::Color colorOf(PieceValue value);
const char* pastryOf(PieceValue value);
void drawPiece(engine::Painter& p, engine::Vec2 at, PieceValue value, float scale = 1);
void drawPowerup(engine::Painter& p, engine::Vec2 at, PowerupType type, float scale = 1);
void drawIcing(engine::Painter& p, engine::Vec2 at, int index, float scale);
void drawTray(engine::Painter& p, engine::Rect tray);
void drawHollow(engine::Painter& p, engine::Vec2 at, float scale = 1);  ///< an empty tile
void drawDoily(engine::Painter& p, engine::Vec2 at, float radius);
/// Wall, bunting and the counter that the tray lies on, up to the height `ceiling`.
void drawBakery(engine::Painter& p, engine::Rect tray, float ceiling, const look::Palette& palette);

}  // namespace Tovani::Game::Eliminate::MG
