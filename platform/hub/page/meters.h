#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// The player's vitality and gloves, side by side up to this point of the hub's page.
void addHubMeters(engine::Object& page, engine::Vec2 rightMiddleFromTopLeft);

}  // namespace Tovani
