/*
 * Declares the painters of the night backdrop, the houses and the bridges; the caller passes the
 * visible part of the world.
 */
#pragma once
#include "engine/draw/painter.h"
#include "games/agile/fn/course.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::FN {

void drawNight(engine::Painter& p, engine::Rect seen, const look::Palette& c);
void drawHouse(engine::Painter& p, const Platform& roof, engine::Rect seen, const look::Palette& c);
void drawBridge(engine::Painter& p, const Platform& roof);

}  // namespace Tovani::Game::Agile::FN
