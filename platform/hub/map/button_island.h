#pragma once
#include "engine/scene/object.h"

namespace Tovani::Game {

/// The island at this place of the route, with its sign; a tap or its key opens it.
void addButtonIsland(engine::Object& island, int index);

}  // namespace Tovani::Game
