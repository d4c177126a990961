#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/wardrobe/views.h"

namespace Tovani::Game {

/// The wardrobe's row for a game without a scene for it. It covers play and panels until its back button or the key.
engine::Object& openWardrobeRow(Shell& shell, Wardrobe wardrobe, WardrobeLook look = {});

}  // namespace Tovani::Game
