#pragma once
#include "engine/draw/painter.h"
#include "games/boring/cm/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::CM {

constexpr float atticWidth = 6.4f;

/// One of its five candles goes out for each ghost that is about.
void drawAttic(engine::Painter& p, const look::Palette& c, int ghosts);
void drawChalk(engine::Painter& p, const look::Palette& c, const Creator& creator);
/// `ahead`: seconds since the rules last moved it.
void drawGhost(engine::Painter& p, const look::Palette& c, const MonsterMovement& ghost, float ahead);

}  // namespace Tovani::Game::Boring::CM
