#pragma once
#include "engine/core/math.h"

namespace Tovani::Game::Eliminate::MG {

/// From the top: the shelf, the tray, the slots. The field's origin is the middle of it all.
constexpr float shelfHeight = 176, traySide = 972, slotsHeight = 420,
                fieldHeight = shelfHeight + traySide + slotsHeight;
constexpr engine::Rect tray{-traySide / 2, slotsHeight - fieldHeight / 2, traySide, traySide};

}  // namespace Tovani::Game::Eliminate::MG
