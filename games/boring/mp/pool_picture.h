#pragma once
#include "engine/draw/painter.h"
#include "games/boring/mp/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::MP {

constexpr float rimWidth = 0.16f;

/// The pool from above: a mosaic marks the racket's way, and the bathers keep outside it.
void drawPool(engine::Painter& p, const look::Palette& c, Rect borders);
/// `knock`: 1 at a hit, dying away.
void drawRacket(engine::Painter& p, const look::Palette& c, const RacketController& racket, float knock);
void drawSwimRing(engine::Painter& p, const look::Palette& c, float radius, engine::Color color);
void drawResizeBall(engine::Painter& p, const ReSizeBall& ball, Vec2 at);

}  // namespace Tovani::Game::Boring::MP
