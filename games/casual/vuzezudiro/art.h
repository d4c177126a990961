#pragma once
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::VuzeZudiro {

using engine::Painter;
using engine::Rect;

engine::Color pebbleColor(int id);
void drawPebble(Painter& p, int id, engine::Vec2 at, float side);
/// The band of kelp that ties two pebbles together.
void drawConnector(Painter& p, engine::Vec2 middle);
/// Sunset, sea and the beach, which begins at that height.
void drawShore(Painter& p, Rect screen, float beach, const look::Palette& c);
/// The water stands `tide` of the way up.
void drawPool(Painter& p, Rect pool, float tide, const look::Palette& c);
/// Over the pebbles.
void drawRim(Painter& p, Rect pool, const look::Palette& c);

}  // namespace Tovani::Game::Casual::VuzeZudiro
