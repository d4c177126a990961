#pragma once
#include "games/agile/jp/rules.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::JP {

/// One of three skies over a town of bricks, with clouds, far bricks that follow the course, and a slow star now and
/// then.
void addSky(Shell& shell, engine::Camera& camera, const CubeJump& run);

/// Rises from 0 to 1 in 2.5 s and falls again.
float slowPulse();

}  // namespace Tovani::Game::Agile::JP
