#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::DederIzoreva {

/// A dark hollow in glowing clouds, above an observatory; in screen units round the planet.
void drawNebula(engine::Painter& p, const look::Palette& c, engine::Rect screen);

enum class Mood : uint8_t { calm, worried, glad, hurt };
/// The planet round (0, 0), with a radius of 1. It looks along `gaze`.
void drawRingedPlanet(engine::Painter& p, Mood mood, engine::Vec2 gaze);

}  // namespace Tovani::Game::DederIzoreva
