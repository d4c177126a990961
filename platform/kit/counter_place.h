#pragma once
#include "engine/scene/stage.h"
#include "platform/look/hud.h"

namespace Tovani::Game {

/// Where on the screen the picture of the HUD's first counter lies, for coins to fly to.
inline engine::Vec2 firstCounterPlace() { return {88, engine::stage().screen().y - look::Hud::topInset() - 196}; }

}  // namespace Tovani::Game
