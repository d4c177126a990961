#pragma once
#include "games/eliminate/jh/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Eliminate::JH {

int secondsLeft(const Level& level);

/// The level's clock: a stopwatch, a bar that runs empty, and the seconds.
void drawTimeBar(engine::Painter& p, engine::Rect box, const Level& level, const look::Palette& palette);

}  // namespace Tovani::Game::Eliminate::JH
