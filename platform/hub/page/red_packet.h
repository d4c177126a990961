#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// Floats on the hub's page while there is a red packet to be had, up from this place.
void addFlyingRedPacket(engine::Object& page, engine::Vec2 at);

}  // namespace Tovani
