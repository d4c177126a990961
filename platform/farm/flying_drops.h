#pragma once
#include "engine/scene/object.h"
#include "platform/farm/water_droplets_task.h"

namespace Tovani {

/// For a claim by this button: a veil until the answer has come, then drops that fly to the farm's balance.
WaterDropletsTask::Callback dropsFrom(engine::Object& button);

}  // namespace Tovani
