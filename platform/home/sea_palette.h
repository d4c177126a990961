/*
 * Gives code by the sea one place to change its colours.
 */
#pragma once
#include "platform/look/palette.h"

namespace Tovani {

inline const look::Palette& seaPalette() { return look::palette(Game::Palette::blueberry); }

}  // namespace Tovani
