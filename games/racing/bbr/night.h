#pragma once
#include "engine/draw/painter.h"
#include "games/racing/bbr/course.h"
#include "platform/look/palette.h"

/// The night sky of tin toys, in world units.
namespace Tovani::Game::Racing::BBR {

constexpr engine::Color midnight = engine::rgb(0x121448);

void drawNight(engine::Painter& p, const look::Palette& palette, engine::Rect seen, float hue);
void drawGroup(engine::Painter& p, const look::Palette& palette, engine::Rect seen, const ObstaclesAndItems& group);
void drawWalls(engine::Painter& p, const look::Palette& palette, engine::Rect seen, float face);

}  // namespace Tovani::Game::Racing::BBR
