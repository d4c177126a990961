#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// The five days of signing in, side by side in a row of the tasks.
void DailyContinuousView(engine::Object& row);

}  // namespace Tovani
