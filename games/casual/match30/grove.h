#pragma once
#include "games/casual/match30/pieces.h"
#include "platform/look/pieces.h"

/// The bamboo grove by lantern light, and what is served in it.
namespace Tovani::Game::Casual::match30 {

engine::Color colorOf(pentominoColor color);
void drawRiceBall(engine::Painter& p, engine::Vec2 at, pentominoColor color, float size);
void drawLacquer(engine::Painter& p, engine::Rect tray, float rim);
void drawGrove(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
/// It hangs from a cord that comes from `cord` above it; `flare` 0 to 1.
void drawLantern(engine::Painter& p, engine::Vec2 at, float cord, int index, float flare);

}  // namespace Tovani::Game::Casual::match30
