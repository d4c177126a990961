#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// Floats beside the hub while there is a red packet to be had.
void addFlyingRedPacket(engine::Object& canvas);

}  // namespace Tovani
