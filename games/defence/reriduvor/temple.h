#pragma once
#include "games/defence/reriduvor/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::ReridUvor {

constexpr float unit = 16;  ///< screen units to one of the rules
constexpr const char* impFaces[]{"ogre", "wolf", "goblin"};

/// A round court in a lotus pond before the temple, with the goddess's place at (0, 0).
void drawTemple(engine::Painter& p, const look::Palette& c, engine::Color tint);
/// She cracks and frowns as her lives go; with none her plinth is left.
void drawGoddess(engine::Painter& p, const look::Palette& c, int lives);
void drawGuard(engine::Painter& p, const look::Palette& c, const ReridPlayerController& fist, float swell);
void drawImp(engine::Painter& p, const look::Palette& c, const ReridEnemyController& enemy);

}  // namespace Tovani::Game::ReridUvor
